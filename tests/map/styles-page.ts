import { drawDressed } from '../../vobblehall/features/players/styles/dressed.ts';
import { DAYENV, inLight } from '../../vobblehall/map/light/light.ts';
import { spr } from '../../vobblehall/map/pictures/sprite-drawing.ts';
import { SPR, sprLoad, sprPage } from '../../vobblehall/map/pictures/sprites.ts';

type Surface = CanvasRenderingContext2D;

// On the page itself the map may show an older light for a moment.
const canvas = document.createElement('canvas');
const surface = canvas.getContext('2d', { willReadFrequently: true }) as Surface;
const [WIDTH, HEIGHT, FEET] = [90, 120, 110];
Object.assign(canvas, { width: WIDTH, height: HEIGHT });

export const styles = {
  /** Loads the pictures of people and of everything that they can wear. */
  async open() {
    await sprLoad();
    const pages = ['kp0_pz_0', 'hat_cap_kp0_px'].map((code) => SPR.m.get(code)?.p ?? 0);
    await Promise.all(pages.flatMap((page) => [sprPage(page, 'd'), sprPage(page, 'n')]));
    while (!drawDressed(surface, 'kp0_pz_0', { hat: 'hat_cap' }, 0, 0, 1))
      await new Promise((done) => setTimeout(done, 50));
  },
  /** Whose crown doesn't sit on the head, or whose gold suit covers anything but the body. */
  misfits(night: number) {
    const people = [...SPR.m.keys()].filter((code) => /^kp\d_/.test(code));
    return people.filter((code) => {
      const plain = pixelsOf(night, () => spr(surface, code, 0, 0));
      const head = rowsWhere((pixel) => (plain[pixel + 3] ?? 0) > 200)[0] ?? 0;
      const share = (row: number) => (row - head) / (FEET - head);
      const changes = (draw: () => void) => {
        const drawn = pixelsOf(night, draw);
        const isNew = (pixel: number) =>
          [0, 1, 2].some(
            (channel) => Math.abs((drawn[pixel + channel] ?? 0) - (plain[pixel + channel] ?? 0)) > 40,
          );
        return rowsWhere(isNew).map(share);
      };
      const crown = changes(() => drawDressed(surface, code, { hat: 'hat_crown' }, 0, 0, 1));
      const suit = changes(() => drawDressed(surface, code, { shirt: 'shirt_gold' }, 0, 0, 1));
      const fits = between(crown, -0.25, -0.05, 0.08, 0.45) && between(suit, 0.13, 0.55, 0.7, 1.06);
      return !fits;
    });
  },
};

function pixelsOf(night: number, draw: () => void) {
  surface.resetTransform();
  surface.clearRect(0, 0, WIDTH, HEIGHT);
  surface.setTransform(3, 0, 0, 3, WIDTH / 2, FEET);
  inLight({ ...DAYENV, night }, draw);
  return surface.getImageData(0, 0, WIDTH, HEIGHT).data;
}

/** The rows with at least two such pixels, from the top. */
function rowsWhere(holds: (pixel: number) => boolean) {
  return Array.from({ length: HEIGHT }, (_, row) => row).filter(
    (row) => Array.from({ length: WIDTH }, (_, x) => 4 * (row * WIDTH + x)).filter(holds).length > 1,
  );
}

/** Whether something begins and ends within these shares of a person's height. */
function between(rows: number[], first: number, latest: number, soonest: number, last: number) {
  const [top = Number.NaN, bottom = Number.NaN] = [rows[0], rows.at(-1)];
  return top >= first && top <= latest && bottom >= soonest && bottom <= last;
}

Object.assign(window, { styles });
