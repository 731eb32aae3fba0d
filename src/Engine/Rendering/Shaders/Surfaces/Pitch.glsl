shader Pitch
with Grass
---
void surface(inout Surface s) {
    Turf t = turf();
    s.color = grass(t);
    finish(s, t);
}
