import { vxGet, vxSet } from '../../../../records/creations/voxels.ts';
import type { Shapes } from './shapes.ts';

/** Functions that paint shapes, or attach something to them. */
export function surfacesOf({ V, X, Y, cells, box, sph, solid, isFilled, isOf }: Shapes) {
  function* frontCells(x0: number, z0: number, x1: number, z1: number) {
    const [[left, right], [low, high]] = [cells(x0, x1, V.X), cells(z0, z1, Infinity)];
    for (let z = low; z < high; z++)
      for (let x = left; x < right; x++) {
        let y = V.Y - 1;
        while (y >= 0 && !vxGet(V, x, y, z)) y--;
        if (y >= 0) yield [x, y, z] as const;
      }
  }

  /** Paints what is visible from the front, such as a belly or a window. */
  function front(x0: number, z0: number, x1: number, z1: number, pair: number) {
    for (const [x, y, z] of frontCells(x0, z0, x1, z1)) vxSet(V, x, y, z, pair);
  }

  /** Does the same on a flat piece that stands out. On a curve, eyes and buttons would look torn. */
  function stud(x0: number, z0: number, x1: number, z1: number, pair: number) {
    const found = [...frontCells(x0, z0, x1, z1)];
    const outer = Math.max(...found.map(([, y]) => y));
    for (const [x, y, z] of found) {
      const behind = vxGet(V, x, y, z);
      for (let at = y; at < outer; at++) vxSet(V, x, at, z, behind);
      vxSet(V, x, outer, z, pair);
    }
  }

  /** Builds an upright picture that faces the front. Each letter stands for a colour, and a dot for an empty cell. */
  function drawing(
    rows: string[],
    x0: number,
    z0: number,
    [y0, y1]: [number, number],
    pairs: Record<string, number>,
  ) {
    rows.forEach((row, down) => {
      const z = z0 + rows.length - 1 - down;
      for (const [x, letter] of [...row].entries())
        if (letter !== '.') box(x0 + x, y0, z, x0 + x + 1, y1, z + 1, pairs[letter] ?? 0);
    });
  }

  /** Paints such a picture on the front of a shape. */
  function print(rows: string[], x0: number, z0: number, pairs: Record<string, number>) {
    rows.forEach((row, down) => {
      const z = z0 + rows.length - 1 - down;
      for (const [x, letter] of [...row].entries())
        if (letter !== '.') front(x0 + x, z, x0 + x + 1, z + 1, pairs[letter] ?? 0);
    });
  }

  /** Attaches something to the outside of the shape in the middle. */
  function hang(angle: number, z: number, size: number, pair: number) {
    const [dx, dy] = [Math.cos(angle), Math.sin(angle)];
    let out = Math.max(X, Y);
    while (out > 0 && !isFilled(X / 2 + dx * out, Y / 2 + dy * out, z)) out -= 0.5;
    if (out > 0) sph(X / 2 + dx * out, Y / 2 + dy * out, z + size / 2, size / 2, pair);
  }

  /** Changes the colour of some cells, such as for stripes and spots in a fur. */
  function repaint(pair: number, pairAt: (x: number, y: number, z: number) => number | false) {
    solid((x, y, z) => isOf(pair, x, y, z) && pairAt(x, y, z));
  }

  return { front, stud, drawing, print, hang, repaint };
}
