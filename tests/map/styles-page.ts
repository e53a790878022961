import type { Avatar } from '../../records/town.ts';
import { drawDressed } from '../../vobblehall/features/players/looks/dressed.ts';
import { DAYENV, inLight } from '../../vobblehall/map/light/light.ts';
import { SPR, sprLoad } from '../../vobblehall/map/pictures/sprites.ts';

type Surface = CanvasRenderingContext2D;

// A separate canvas, as the map may briefly show older light.
const canvas = document.createElement('canvas');
const surface = canvas.getContext('2d', { willReadFrequently: true }) as Surface;
const [WIDTH, HEIGHT, FEET] = [90, 120, 110];
Object.assign(canvas, { width: WIDTH, height: HEIGHT });

export const styles = {
  /** Loads the sprites of players. */
  async open() {
    await sprLoad();
    while (!drawDressed(surface, {}, 'px_0', 0, 0, 1)) await new Promise((done) => setTimeout(done, 50));
  },
  /** Returns clothes that don't cover their part of the body, with the poses. */
  misfits(night: number) {
    const poses = [...SPR.m.keys()].flatMap((code) => /^look_body_0_(.._\d)$/.exec(code)?.[1] ?? []);
    return poses.flatMap((pose) => {
      const look = { skin: 2, hair: 1 };
      const plain = pixelsOf(night, { look }, pose);
      const head = rowsWhere((pixel) => (plain[pixel + 3] ?? 0) > 200)[0] ?? 0;
      return CLOTHES.filter(([worn, ...rows]) => {
        const drawn = pixelsOf(night, { ...worn, look: { ...look, ...worn.look } }, pose);
        const changed = rowsWhere((pixel) =>
          [0, 1, 2].some(
            (channel) => Math.abs((drawn[pixel + channel] ?? 0) - (plain[pixel + channel] ?? 0)) > 40,
          ),
        );
        return !between(
          changed.map((row) => (row - head) / (FEET - head)),
          ...rows,
        );
      }).map(([worn]) => `${JSON.stringify(worn)} ${pose}`);
    });
  },
};

type Rows = [first: number, latest: number, soonest: number, last: number];

/** Where each piece must begin and end, as two ranges in shares of the player's height. */
const CLOTHES: [worn: Avatar, ...Rows][] = [
  [{ hat: 'hat_crown' }, -0.25, -0.05, 0.08, 0.45],
  [{ shirt: 'shirt_gold' }, 0.13, 0.55, 0.7, 1.06],
  [{ look: { skin: 5 } }, 0, 0.2, 0.45, 0.75],
  [{ look: { hairc: '#e8e2d0' } }, -0.02, 0.04, 0.08, 0.3],
  [{ look: { topc: '#f5f5f5' } }, 0.1, 0.42, 0.42, 0.75],
  [{ look: { legsc: '#e8e2d0' } }, 0.4, 0.7, 0.75, 1.04],
  [{ look: { shoec: '#ffffff' } }, 0.7, 0.95, 0.85, 1.12],
];

function pixelsOf(night: number, worn: Avatar, pose: string) {
  surface.resetTransform();
  surface.clearRect(0, 0, WIDTH, HEIGHT);
  surface.setTransform(3, 0, 0, 3, WIDTH / 2, FEET);
  inLight({ ...DAYENV, night }, () => drawDressed(surface, worn, pose, 0, 0, 1));
  return surface.getImageData(0, 0, WIDTH, HEIGHT).data;
}

/** Rows with at least two such pixels. */
function rowsWhere(matches: (pixel: number) => boolean) {
  return Array.from({ length: HEIGHT }, (_, row) => row).filter(
    (row) => Array.from({ length: WIDTH }, (_, x) => 4 * (row * WIDTH + x)).filter(matches).length > 1,
  );
}

/** Whether the rows begin and end within these ranges. */
function between(rows: number[], first: number, latest: number, soonest: number, last: number) {
  const [top = Number.NaN, bottom = Number.NaN] = [rows[0], rows.at(-1)];
  return top >= first && top <= latest && bottom >= soonest && bottom <= last;
}

Object.assign(window, { styles });
