const told = new Set<string>();

/** Names the states that `attempt` returns to. */
let depth = 0;

/**
 * Draws a part of the map that must not keep the rest from being drawn. Its failure is told once, and the surface
 * comes back as it was: a drawing that stops halfway leaves its shifts and clips behind.
 */
export function attempt(surface: CanvasRenderingContext2D, name: string, draw: () => void) {
  const mark = ++depth;
  surface.lineDashOffset = mark;
  surface.save();
  surface.lineDashOffset = 0;
  try {
    draw();
  } catch (error) {
    tell(name, error);
  }
  do surface.restore();
  while (surface.lineDashOffset !== mark);
  surface.lineDashOffset = 0;
  depth--;
}

function tell(name: string, error: unknown) {
  const message = `${name} ${error}`;
  if (told.has(message)) return;
  told.add(message);
  console.error(`The map is drawn without ${name}`, error);
}
