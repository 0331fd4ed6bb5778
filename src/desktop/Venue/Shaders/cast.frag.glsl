// Depth-only pass.
void main() {}
