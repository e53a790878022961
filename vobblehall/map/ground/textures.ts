import { newSurface, type Surface } from '../shapes/paint.ts';

/** Repeating textures for the ground, painted on first use. */
export function mkTex() {
  textures ??= {
    grass: createTexture(1024, 1, paintGrass),
    snow: createTexture(512, 1, paintSnow),
    asph: createTexture(64, 3, paintAsphalt),
    pave: createTexture(64, 3, paintPaving),
    sand: createTexture(128, 2, paintSand),
    snowySand: createTexture(128, 2, paintSnowySand),
    water: '#45b8d6',
  };
  return textures;
}

interface Textures {
  grass: CanvasPattern;
  snow: CanvasPattern;
  asph: CanvasPattern;
  pave: CanvasPattern;
  sand: CanvasPattern;
  snowySand: CanvasPattern;
  water: string;
}

let textures: Textures | undefined;

/** A texture that is `size` world pixels wide, with `sharpness` pixels for each of them. */
function createTexture(size: number, sharpness: number, paint: (surface: Surface, size: number) => void) {
  const surface = newSurface(size * sharpness, size * sharpness);
  surface.scale(sharpness, sharpness);
  paint(surface, size);
  const pattern = surface.createPattern(surface.canvas, 'repeat') as CanvasPattern;
  pattern.setTransform({ a: 1 / sharpness, d: 1 / sharpness });
  return pattern;
}

/** Random numbers with a seed, so that screenshots of the city can be compared. */
function numbers(seed: number) {
  let state = seed;
  return () => {
    state = (Math.imul(state, 1664525) + 1013904223) >>> 0;
    return state / 2 ** 32;
  };
}

function paintGrass(surface: Surface, size: number) {
  const next = numbers(3);
  surface.fillStyle = '#74bd41';
  surface.fillRect(0, 0, size, size);
  surface.drawImage(meadow(next), 0, 0, size, size);
  surface.fillStyle = createTexture(256, 1, (tuft) => paintSpecks(tuft, 256, next));
  surface.fillRect(0, 0, size, size);
}

/** Lush and dry patches of grass. They are soft, so a small picture is enough. */
function meadow(next: () => number) {
  const size = 128;
  const surface = newSurface(size, size);
  const tones = [
    'rgba(34,104,34,.05)',
    'rgba(222,222,100,.06)',
    'rgba(60,146,44,.07)',
    'rgba(160,216,80,.08)',
  ];
  for (let patch = 0; patch < 150; patch++)
    softSpot(surface, size, next() * size, next() * size, 4 + 21 * next() ** 2, tones[patch % 4] as string);
  return surface.canvas;
}

function scatter(
  surface: Surface,
  size: number,
  next: () => number,
  colours: string[],
  count: number,
  width: number,
  height: number,
) {
  for (const colour of colours) {
    surface.fillStyle = colour;
    for (let grain = 0; grain < count; grain++) surface.fillRect(next() * size, next() * size, width, height);
  }
}

function paintSpecks(surface: Surface, size: number, next: () => number) {
  const colours = [
    'rgba(64,132,40,.26)',
    'rgba(160,216,104,.26)',
    'rgba(44,104,30,.2)',
    'rgba(204,226,128,.22)',
  ];
  scatter(surface, size, next, colours, 380, 1.2, 1);
}

function paintSnow(surface: Surface, size: number) {
  const next = numbers(17);
  surface.fillStyle = '#eef3fa';
  surface.fillRect(0, 0, size, size);
  const tones = ['rgba(176,196,226,.3)', 'rgba(255,255,255,.5)', 'rgba(158,196,168,.16)'];
  for (let drift = 0; drift < 40; drift++)
    softSpot(surface, size, next() * size, next() * size, 20 + 60 * next(), tones[drift % 3] as string);
}

function paintAsphalt(surface: Surface, size: number) {
  const next = numbers(5);
  surface.fillStyle = '#636166';
  surface.fillRect(0, 0, size, size);
  scatter(surface, size, next, ['rgba(0,0,0,.07)', 'rgba(255,255,255,.05)'], 900, 0.8, 0.6);
}

function paintPaving(surface: Surface, size: number) {
  const next = numbers(9);
  surface.fillStyle = '#cdbfa4';
  surface.fillRect(0, 0, size, size);
  scatter(surface, size, next, ['rgba(120,96,62,.1)', 'rgba(255,250,236,.16)'], 260, 0.9, 0.7);
  surface.strokeStyle = 'rgba(122,100,72,.26)';
  surface.lineWidth = 0.5;
  surface.beginPath();
  for (let start = -size; start < 2 * size; start += 8) {
    surface.moveTo(start, 0);
    surface.lineTo(start + 2 * size, size);
    surface.moveTo(start, 0);
    surface.lineTo(start - 2 * size, size);
  }
  surface.stroke();
}

function paintSand(surface: Surface, size: number) {
  const next = numbers(13);
  surface.fillStyle = '#ead7a2';
  surface.fillRect(0, 0, size, size);
  scatter(surface, size, next, ['rgba(150,112,58,.14)', 'rgba(255,252,234,.3)'], 700, 0.8, 0.6);
}

function paintSnowySand(surface: Surface, size: number) {
  paintSand(surface, size);
  surface.fillStyle = 'rgba(242,247,255,.72)';
  surface.fillRect(0, 0, size, size);
}

/** Repeats spots that cross an edge on the opposite side, so that the texture has no seams. */
function softSpot(surface: Surface, size: number, x: number, y: number, radius: number, colour: string) {
  for (const left of [x - size, x, x + size])
    for (const top of [y - size, y, y + size]) {
      if (left + radius < 0 || left - radius > size || top + radius < 0 || top - radius > size) continue;
      const light = surface.createRadialGradient(left, top, 0, left, top, radius);
      light.addColorStop(0, colour);
      light.addColorStop(1, colour.replace(/[\d.]+\)$/, '0)'));
      surface.fillStyle = light;
      surface.fillRect(left - radius, top - radius, 2 * radius, 2 * radius);
    }
}
