import type { Surface } from '../shapes/paint.ts';

/** A blend mode and a colour. */
export type TintStep = readonly [mix: GlobalCompositeOperation, colour: string];

/** In world pixels. */
interface Area {
  left: number;
  top: number;
  width: number;
  height: number;
}

let whole: Surface | undefined;
let washed: Surface | undefined;

/** Draws something tinted, without tinting what is behind it. Safari has no canvas filters. */
export function drawTinted(
  surface: Surface,
  { left, top, width, height }: Area,
  washes: readonly TintStep[],
  paint: (onto: Surface) => void,
) {
  const transform = surface.getTransform();
  const corners = [left, left + width].flatMap((x) => [top, top + height].map((y) => new DOMPoint(x, y)));
  const projected = corners.map((corner) => corner.matrixTransform(transform));
  const [fromX, toX] = span(
    projected.map(({ x }) => x),
    surface.canvas.width,
  );
  const [fromY, toY] = span(
    projected.map(({ y }) => y),
    surface.canvas.height,
  );
  if (toX <= fromX || toY <= fromY) return;

  whole = clearedSurface(whole, toX - fromX, toY - fromY);
  whole.setTransform(new DOMMatrix().translate(-fromX, -fromY).multiply(transform));
  whole.imageSmoothingQuality = surface.imageSmoothingQuality;
  paint(whole);

  washed = clearedSurface(washed, toX - fromX, toY - fromY);
  washed.drawImage(whole.canvas, 0, 0);
  for (const [mix, colour] of washes) {
    washed.globalCompositeOperation = mix;
    washed.fillStyle = colour;
    washed.fillRect(0, 0, toX - fromX, toY - fromY);
  }
  washed.globalCompositeOperation = 'destination-in';
  washed.drawImage(whole.canvas, 0, 0);

  surface.save();
  surface.resetTransform();
  surface.drawImage(washed.canvas, fromX, fromY);
  surface.restore();
}

/** The range of pixels that is on the surface. */
function span(places: number[], most: number) {
  return [
    Math.max(0, Math.floor(Math.min(...places))),
    Math.min(most, Math.ceil(Math.max(...places))),
  ] as const;
}

function clearedSurface(surface: Surface | undefined, width: number, height: number) {
  const empty = surface ?? (document.createElement('canvas').getContext('2d') as Surface);
  Object.assign(empty.canvas, { width, height });
  return empty;
}
