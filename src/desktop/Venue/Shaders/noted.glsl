// What surface.frag has noted, and where in the world it lies.
uniform sampler2D noteColor, noteFace, noteDepth;
uniform vec2 notePart; // the part of the textures that is in use

vec2 inNotes(vec2 uv) { return clamp(uv, 0.0, 1.0) * notePart; }

float notedDistance(vec2 uv) { return distanceOf(texture(noteDepth, inNotes(uv)).r); }

struct Note {
  vec3 at;
  vec3 face;
  int kind;
  float distance;
};

Note noteAt(vec2 uv) {
  Note note;
  vec4 face = texture(noteFace, inNotes(uv));
  note.face = normalize(face.xyz * 2.0 - 1.0);
  note.kind = int(face.w * 255.0 + 0.5);
  note.distance = notedDistance(uv);
  note.at = worldAt(uv * 2.0 - 1.0, note.distance);
  return note;
}
