// The lines of a football pitch, worked out for each pixel, which keeps them crisp at any distance.
value _HalfWidth 34
value _HalfLength 52.5
---
const float halfLine = 0.06;

// How much of a pixel that is "size" wide lies within "half_" of a line at distance d.
float band(float d, float half_, float size) {
    return (clamp(d + size * 0.5, -half_, half_) - clamp(d - size * 0.5, -half_, half_)) / size;
}

// The three inner sides of a box before the goal line.
float box(vec2 p, vec2 size, float width, float depth) {
    float across = band(abs(p.x) - width, halfLine, size.x) * band(p.y - depth * 0.5, depth * 0.5 + halfLine, size.y);
    float ahead = band(p.y - depth, halfLine, size.y) * band(p.x, width + halfLine, size.x);
    return max(across, ahead);
}

float marks(vec2 p, vec2 size) {
    // Both halves are alike.
    float line = band(p.y - _HalfLength, halfLine, size.y) * band(p.x, _HalfWidth, size.x);
    line = max(line, band(length(vec2(p.x, p.y - _HalfLength)) - 9.15, halfLine, max(size.x, size.y)));
    p.y = _HalfLength - abs(p.y - _HalfLength);
    line = max(line, band(p.y, halfLine, size.y) * band(p.x, _HalfWidth + halfLine, size.x));
    line = max(line, band(abs(p.x) - _HalfWidth, halfLine, size.x) * band(p.y - _HalfLength, _HalfLength + halfLine, size.y));
    line = max(line, box(p, size, 20.16, 16.5));
    line = max(line, box(p, size, 9.16, 5.5));
    vec2 spot = vec2(p.x, p.y - 11.0);
    float far = length(spot);
    float along = max(fwidth(far), min(size.x, size.y));
    line = max(line, band(far, 0.12, along));
    line = max(line, band(far - 9.15, halfLine, along) * step(16.5, p.y));
    vec2 corner = vec2(_HalfWidth - abs(p.x), p.y);
    if (corner.x > 0.0 && corner.y > 0.0) line = max(line, band(length(corner) - 1.0, halfLine, max(size.x, size.y)));
    return line;
}

