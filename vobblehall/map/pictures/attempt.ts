const reported = new Set<string>();

const MAX_STATES = 32;

/** Marks the saved state in a property that no drawing uses. Nested calls have marks of their own. */
let mark = 1_000_000;

/**
 * Draws a part of the map. If it throws, logs that once and restores the canvas state, so that the rest is still drawn.
 */
export function attempt(surface: CanvasRenderingContext2D, name: string, draw: () => void) {
  surface.lineDashOffset = ++mark;
  surface.save();
  surface.lineDashOffset = 0;
  try {
    draw();
  } catch (error) {
    reportOnce(name, error);
  }
  for (let states = 0; states < MAX_STATES && surface.lineDashOffset !== mark; states++) surface.restore();
  surface.lineDashOffset = 0;
  mark--;
}

/** A faster `attempt` for many small things. Skips those that throw. Each has to restore the state itself. */
export function attemptEach<T>(
  surface: CanvasRenderingContext2D,
  name: string,
  items: readonly T[],
  draw: (item: T) => void,
) {
  let next = 0;
  while (next < items.length)
    attempt(surface, name, () => {
      while (next < items.length) draw(items[next++] as T);
    });
}

export function reportOnce(name: string, error: unknown) {
  const message = `${name} ${error}`;
  if (reported.has(message)) return;
  reported.add(message);
  console.error(`The map is drawn without ${name}`, error);
}
