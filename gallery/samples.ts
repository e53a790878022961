/** The sample picture for each tool of the Builder Centre. */

import { newPaper, plain } from '../vobblehall/features/creations/makers/drawing/paper.ts';
import { newPaperCanvas } from '../vobblehall/features/creations/makers/drawing/paper-canvas.ts';
import type { Pen } from '../vobblehall/features/creations/makers/drawing/stroke.ts';
import { newEasel } from '../vobblehall/features/creations/makers/pictures/easel.ts';
import { newScene, type Scene } from '../vobblehall/features/creations/makers/pictures/scene.ts';
import type { Surface } from '../vobblehall/map/shapes/paint.ts';

type Picture = HTMLImageElement | HTMLCanvasElement;
type Way = [x: number, y: number][];

/** Twice the size at which most screens show them. */
const [WIDTH, HEIGHT] = [400, 300];

const SAMPLES: Record<string, (surface: Surface) => unknown> = {
  async studio(surface) {
    sky(surface);
    put(surface, await work('it-stays-until-march.webp'), [-20, 8], 230);
    put(surface, await work('night-light-with-teeth.webp'), [225, 105], 190);
    put(surface, await work('grandmother-approved.webp'), [85, 50], 250);
  },
  async house(surface) {
    surface.fillStyle = '#9bd06a';
    surface.fillRect(0, 0, WIDTH, HEIGHT);
    put(surface, await work('villa-siesta.webp'), [-25, -20], 450);
  },
  drawing: (surface) => fill(surface, drawnByHand()),
  pixels: async (surface) => fill(surface, await work('both-looked-surprised.png')),
  photo: (surface) =>
    edited(surface, '/vobblehall/pictures/scene-day.webp', {
      ...newScene('photo'),
      frame: 'white',
      filters: { light: 106, contrast: 108, colour: 125, warm: 22, grey: 0 },
      stickers: [
        { e: '❤️', x: 405, y: 150, size: 100 },
        { e: '😎', x: 110, y: 345, size: 120 },
      ],
    }),
  meme: (surface) =>
    edited(surface, '/vobblehall/gallery/my-accountant-relaxed.png', {
      ...newScene('meme'),
      top: 'Rent day',
      bottom: 'Best day',
    }),
  card: (surface) =>
    edited(surface, '/vobblehall/gallery/head-of-security.webp', {
      ...newScene('card'),
      card: { title: 'Foxy', sub: 'Sleeps by day, collects by night.', stars: 5, rar: 'LEGENDARY' },
    }),
  render: async (surface) => fill(surface, await work('checkout-is-at-noon-ish.webp'), 0.25),
  async blueprint(surface) {
    surface.fillStyle = '#1f5fb8';
    surface.fillRect(0, 0, WIDTH, HEIGHT);
    surface.globalCompositeOperation = 'luminosity';
    surface.globalAlpha = 0.75;
    put(surface, await work('caf-with-two-good-tables.webp'), [-25, -20], 450);
    surface.globalCompositeOperation = 'source-over';
    surface.globalAlpha = 0.28;
    surface.fillStyle = '#fff';
    for (let at = 20; at < WIDTH; at += 40) {
      surface.fillRect(at, 0, 1.5, HEIGHT);
      surface.fillRect(0, at, WIDTH, 1.5);
    }
  },
  music: async (surface) => put(surface, await work('rent-day.webp'), [-20, -20], 440),
  async animation(surface) {
    surface.fillStyle = '#2b1d2c';
    surface.fillRect(0, 0, WIDTH, HEIGHT);
    const whale = await work('large-customer.png');
    for (const [index, turn] of [-0.16, 0, 0.16].entries()) {
      surface.save();
      surface.beginPath();
      surface.roundRect(index * 190 - 82, 52, 180, 196, 8);
      surface.clip();
      surface.translate(index * 190 + 8, 150);
      surface.rotate(turn);
      surface.drawImage(whale, -130, -130, 260, 260);
      surface.restore();
    }
    surface.fillStyle = '#fbf3e6';
    for (let x = 8; x < WIDTH; x += 40) for (const y of [16, 264]) surface.fill(rounded(x, y, 24, 20));
  },
  skin: async (surface) => fill(surface, await work('rain-is-a-mindset.webp'), 0.2),
  sign: async (surface) => fill(surface, await work('open-late.webp')),
  pet: async (surface) => fill(surface, await work('the-lawn-committee.webp'), 0.45),
  vehicle: async (surface) => fill(surface, await work('catch-of-the-day.webp'), 0.65),
  async upload(surface) {
    sky(surface);
    const names = ['fair-exchange.png', 'first-day-off.png', 'he-said-up.png'];
    for (const [index, name] of names.entries()) {
      surface.save();
      surface.translate(120 + 80 * index, 155 - 8 * (index % 2));
      surface.rotate(0.14 * (index - 1));
      Object.assign(surface, { shadowColor: 'rgb(40 20 30 / 0.35)', shadowBlur: 12, shadowOffsetY: 5 });
      surface.fillStyle = '#fff';
      surface.fillRect(-88, -88, 176, 176);
      surface.shadowColor = 'transparent';
      surface.drawImage(await work(name), -78, -78, 156, 156);
      surface.restore();
    }
  },
};

function rounded(x: number, y: number, width: number, height: number) {
  const shape = new Path2D();
  shape.roundRect(x, y, width, height, 5);
  return shape;
}

function work(file: string) {
  return pictureOf(`/vobblehall/gallery/${file}`);
}

async function pictureOf(address: string) {
  const picture = new Image();
  picture.src = address;
  await picture.decode();
  return picture;
}

function sky(surface: Surface) {
  const air = surface.createLinearGradient(0, 0, 0, HEIGHT);
  air.addColorStop(0, '#a9dcf2');
  air.addColorStop(1, '#fdebd0');
  surface.fillStyle = air;
  surface.fillRect(0, 0, WIDTH, HEIGHT);
}

function put(surface: Surface, picture: Picture, [x, y]: [number, number], width: number) {
  surface.drawImage(picture, x, y, width, (width * picture.height) / picture.width);
}

/** Covers the whole picture. `part` is the vertical position of the crop, from 0 to 1. */
function fill(surface: Surface, picture: Picture, part = 0.5) {
  const height = (WIDTH * picture.height) / picture.width;
  surface.drawImage(picture, 0, (HEIGHT - height) * part, WIDTH, height);
}

/** A finished picture of the photo editor, slightly rotated. */
async function edited(surface: Surface, photo: string, scene: Scene) {
  const easel = newEasel(scene);
  easel.photo = await pictureOf(photo);
  sky(surface);
  surface.save();
  surface.translate(WIDTH / 2, HEIGHT / 2);
  surface.rotate(-0.06);
  Object.assign(surface, { shadowColor: 'rgb(40 20 30 / 0.35)', shadowBlur: 12, shadowOffsetY: 5 });
  surface.drawImage(easel.finished(''), -135, -135, 270, 270);
  surface.restore();
}

/** A sunset at sea, drawn with the players' own pens and brushes. */
function drawnByHand() {
  const sheet = newPaperCanvas();
  sheet.pixels.set(plain('#ffd9a0'));
  const paper = newPaper(
    sheet.pixels,
    () => {},
    () => {},
  );
  const pen: Pen = { tool: 'brush', colour: '', size: 60, opacity: 1, isFilled: true, isMirrored: false };
  const draw = (colour: string, size: number, way: Way, more: Partial<Pen> = {}) => {
    const points = way.map(([x, y]) => ({ x, y }));
    const [start, ...rest] = points;
    if (!start) return;
    paper.press(start, { ...pen, ...more, colour, size });
    paper.move(rest);
    paper.lift();
  };
  const across = (y: number, swing: number): Way =>
    Array.from({ length: 12 }, (_, index) => [index * 50 - 20, y + (index % 2 ? swing : -swing)]);
  for (const [index, colour] of ['#ff8f7a', '#ff9f80', '#ffb38a', '#ffc795'].entries())
    draw(colour, 60, across(80 + 45 * index, 8), { opacity: 0.8 });
  draw(
    '#fff1b8',
    4,
    [
      [200, 170],
      [312, 282],
    ],
    { tool: 'ellipse' },
  );
  draw('#7d5a9e', 60, [
    [-20, 290],
    [60, 250],
    [130, 275],
    [180, 300],
  ]);
  draw('#5f4a8e', 60, [
    [340, 300],
    [410, 250],
    [470, 240],
    [540, 280],
  ]);
  for (const [index, colour] of ['#3a7ca8', '#32709c', '#2a648f', '#235681', '#1d4a73'].entries())
    draw(colour, 60, across(318 + 42 * index, 5));
  for (const [y, half] of [
    [312, 46],
    [332, 34],
    [352, 42],
    [374, 24],
  ] as const)
    draw('#ffe6a8', 9, [
      [256 - half, y],
      [256, y + 3],
      [256 + half, y],
    ]);
  draw(
    '#7a2e2e',
    18,
    [
      [292, 338],
      [330, 348],
      [372, 348],
      [408, 336],
    ],
    { tool: 'pen' },
  );
  draw(
    '#4a2020',
    6,
    [
      [348, 342],
      [348, 232],
    ],
    { tool: 'pen' },
  );
  for (let y = 240; y < 326; y += 6) {
    draw(
      '#fffaf0',
      8,
      [
        [356, y],
        [356 + (y - 236) * 0.62, y],
      ],
      { tool: 'pen' },
    );
    if (y > 256)
      draw(
        '#e8433f',
        8,
        [
          [340, y],
          [340 - (y - 250) * 0.5, y],
        ],
        { tool: 'pen' },
      );
  }
  for (const [x, y] of [
    [120, 130],
    [165, 108],
    [90, 170],
  ] as const)
    draw(
      '#3d2a4a',
      5,
      [
        [x - 18, y - 7],
        [x - 8, y - 9],
        [x, y],
        [x + 8, y - 9],
        [x + 18, y - 7],
      ],
      { tool: 'pen' },
    );
  sheet.showAll();
  return sheet.canvas;
}

async function finishSamples() {
  const fonts = [
    ['DM Sans', 'dm-sans-latin-wght-normal.woff2'],
    ['Anton', 'anton-latin-400-normal.woff2'],
  ] as const;
  for (const [name, file] of fonts) {
    const face = new FontFace(name, `url(/vobblehall/fonts/${file})`, { weight: '100 1000' });
    document.fonts.add(await face.load());
  }
  const pictures: Record<string, string> = {};
  for (const [name, draw] of Object.entries(SAMPLES)) {
    const canvas = Object.assign(document.createElement('canvas'), { width: WIDTH, height: HEIGHT });
    const surface = canvas.getContext('2d');
    if (!surface) throw new Error('No canvas');
    surface.imageSmoothingQuality = 'high';
    await draw(surface);
    pictures[name] = canvas.toDataURL('image/webp', 0.86);
  }
  return pictures;
}

Object.assign(window, { finishSamples });
