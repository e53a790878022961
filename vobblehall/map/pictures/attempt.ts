const told = new Set<string>();

/** More states than a drawing ever leaves behind. */
const MOST_STATES = 32;

/** The state to come back to is marked where no drawing looks, each attempt within another by a mark of its own. */
let mark = 1_000_000;

/**
 * Draws a part of the map that must not keep the rest from being drawn. Its failure is told once, and the surface
 * comes back as it was: a drawing that stops halfway leaves its shifts and clips behind.
 */
export function attempt(surface: CanvasRenderingContext2D, name: string, draw: () => void) {
  surface.lineDashOffset = ++mark;
  surface.save();
  surface.lineDashOffset = 0;
  try {
    draw();
  } catch (error) {
    tell(name, error);
  }
  for (let states = 0; states < MOST_STATES && surface.lineDashOffset !== mark; states++) surface.restore();
  surface.lineDashOffset = 0;
  mark--;
}

/** The same for many small things, of which those that fail are left out. They leave the surface as they found it. */
export function attemptEach<T>(
  surface: CanvasRenderingContext2D,
  name: string,
  things: readonly T[],
  draw: (thing: T) => void,
) {
  let next = 0;
  while (next < things.length)
    attempt(surface, name, () => {
      while (next < things.length) draw(things[next++] as T);
    });
}

/** Says once what the map has to do without. */
export function tell(name: string, error: unknown) {
  const message = `${name} ${error}`;
  if (told.has(message)) return;
  told.add(message);
  console.error(`The map is drawn without ${name}`, error);
}
