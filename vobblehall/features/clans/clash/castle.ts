export interface Banner {
  /** The position of the castle, as a fraction of the width. */
  at: number;
  colour: string;
  /** 1 to the right, -1 to the left. */
  direction: number;
}

const WIDTH = 60;
const HEIGHT = 40;
const TOWER = { wide: 18, high: 58 };
const POLE = 78;
/** Distance from the middle, and size. */
const BUSHES = [
  [-47, 7],
  [-38, 10],
  [39, 8],
  [47, 5],
] as const;

export function castle(
  surface: CanvasRenderingContext2D,
  x: number,
  ground: number,
  { colour, direction }: Banner,
  isNight: boolean,
) {
  const [stone, shade, window] = isNight
    ? ['#a3909c', '#75647a', '#ffd97a']
    : ['#ecdcc0', '#c7ab88', '#6d5a66'];
  const block = (left: number, top: number, wide: number, high: number) => {
    const fill = surface.createLinearGradient(left, 0, left + wide, 0);
    fill.addColorStop(0, stone);
    fill.addColorStop(1, shade);
    surface.fillStyle = fill;
    surface.fillRect(left, top, wide, high);
    surface.fillStyle = 'rgb(60 30 40 / 0.13)';
    for (let row = 0; row * 6 + 8 < high; row++)
      for (let brick = 3 + (row % 2) * 6; brick + 6 < wide; brick += 13)
        surface.fillRect(left + brick, top + 4 + row * 6, 6, 2);
  };

  surface.fillStyle = 'rgb(20 8 20 / 0.3)';
  surface.beginPath();
  surface.ellipse(x, ground + 1, WIDTH * 0.78, 6, 0, 0, 7);
  surface.fill();

  // The pole comes first, as it stands behind the wall.
  surface.fillStyle = shade;
  surface.fillRect(x - 1, ground - POLE, 2, POLE - HEIGHT);
  surface.fillStyle = colour;
  surface.beginPath();
  surface.moveTo(x, ground - POLE);
  surface.lineTo(x + 24 * direction, ground - POLE + 7);
  surface.lineTo(x, ground - POLE + 14);
  surface.fill();

  block(x - WIDTH / 2, ground - HEIGHT, WIDTH, HEIGHT);
  for (let left = x - WIDTH / 2 + 12; left < x + WIDTH / 2 - 12; left += 10)
    block(left, ground - HEIGHT - 5, 6, 5);
  for (const side of [-1, 1]) {
    const left = x + (side * WIDTH) / 2 - TOWER.wide / 2;
    block(left, ground - TOWER.high, TOWER.wide, TOWER.high);
    for (const tooth of [0, 1, 2]) block(left - 1 + tooth * 7.5, ground - TOWER.high - 6, 5, 6);
    surface.fillStyle = colour;
    surface.fillRect(left + 5, ground - TOWER.high + 8, 8, 15);
  }

  surface.fillStyle = window;
  for (let column = 0; column < 6; column++) surface.fillRect(x - 19 + column * 7, ground - 32, 3, 6);
  surface.fillStyle = isNight ? '#3a2430' : '#7a4a34';
  surface.beginPath();
  surface.roundRect(x - 8, ground - 20, 16, 20, [8, 8, 0, 0]);
  surface.fill();

  for (const [along, size] of BUSHES) {
    surface.fillStyle = isNight ? '#2f6340' : '#5c9f4a';
    surface.beginPath();
    surface.arc(x + along, ground + 1, size, Math.PI, 0);
    surface.fill();
    surface.fillStyle = isNight ? '#417d4f' : '#7cbc60';
    surface.beginPath();
    surface.arc(x + along - size / 4, ground - size / 2.4, size / 2.2, 0, 7);
    surface.fill();
  }
}
