/** Shapes on the ground of a green, in plots from its corner. */

type Path = CanvasRenderingContext2D;

/** Fills the path that `tracePath` creates. */
export type Fill = (colour: string | CanvasPattern, tracePath: (path: Path) => void) => void;

export function fillRect(
  fill: Fill,
  colour: string | CanvasPattern,
  u: number,
  v: number,
  w: number,
  h: number,
) {
  fill(colour, (path) => path.rect(u, v, w, h));
}

export function fillOval(
  fill: Fill,
  colour: string | CanvasPattern,
  u: number,
  v: number,
  across: number,
  down = across,
) {
  fill(colour, (path) => path.ellipse(u, v, across, down, 0, 0, 2 * Math.PI));
}

/** Fills a pond with a smooth shore, in the middle of two by two plots. */
export function fillShore(fill: Fill, colour: string | CanvasPattern, reach: number) {
  fill(colour, (path) => {
    for (let step = 0; step < 48; step++) {
      const angle = (step / 24) * Math.PI;
      const away = reach * (1 + 0.1 * Math.sin(2 * angle + 1) + 0.11 * Math.sin(3 * angle));
      path.lineTo(1 + away * Math.cos(angle), 1 + away * Math.sin(angle));
    }
  });
}

const FLOWERS = ['#ff6f7d', '#ffd84d', '#ffffff', '#f29bd3', '#b98cf0'];
const ROW_SPACING = 0.085;

export function sowFlowers(fill: Fill, u: number, v: number, w: number, h: number) {
  fill('#5e9a3c', (path) => path.roundRect(u - 0.03, v - 0.03, w + 0.06, h + 0.06, 0.05));
  for (const [kind, colour] of FLOWERS.entries())
    fill(colour, (path) => {
      let flower = 0;
      for (let down = ROW_SPACING / 2; down < h; down += ROW_SPACING)
        for (let across = ROW_SPACING / 2; across < w; across += ROW_SPACING)
          if ((flower++ * 7 + Math.floor(down / ROW_SPACING) * 3) % FLOWERS.length === kind)
            path.rect(u + across - 0.02, v + down - 0.02, 0.042, 0.042);
    });
}

const PLANTS = ['#5fae3c', '#8ccb4a', '#3f8f45', '#b6cf4e', '#6cbf5a', '#d98b4a'];

/** Draws rows of vegetables. `first` picks the first kind. */
export function fillBeds(fill: Fill, u: number, v: number, w: number, h: number, first: number) {
  const rows = 4;
  for (let row = 0; row < rows; row++) {
    const top = v + (row * h) / rows;
    fillRect(fill, '#8a6039', u, top, w, (0.8 * h) / rows);
    fillRect(fill, PLANTS[(first + row) % PLANTS.length] as string, u + 0.02, top + 0.03, w - 0.04, 0.07);
  }
}
