import type { Filters } from './scene.ts';

type Row = readonly [red: number, green: number, blue: number];
type Matrix = readonly [Row, Row, Row];

/** Filters pixels like CSS does. iPhones ignore CSS filters on a canvas. */
export function filter(pixels: Uint8ClampedArray, { light, contrast, colour, warm, grey }: Filters) {
  if (light !== 100 || contrast !== 100) brighten(pixels, light / 100, contrast / 100);
  if (colour !== 100) mix(pixels, saturation(colour / 100));
  if (warm) mix(pixels, towards(SEPIA, warm / 100));
  if (grey) mix(pixels, towards(GREY, grey / 100));
}

const SEPIA: Matrix = [
  [0.393, 0.769, 0.189],
  [0.349, 0.686, 0.168],
  [0.272, 0.534, 0.131],
];
const SHARES: Row = [0.2126, 0.7152, 0.0722];
const GREY: Matrix = [SHARES, SHARES, SHARES];

function towards([red, green, blue]: Matrix, share: number): Matrix {
  const rest = 1 - share;
  return [
    [rest + share * red[0], share * red[1], share * red[2]],
    [share * green[0], rest + share * green[1], share * green[2]],
    [share * blue[0], share * blue[1], rest + share * blue[2]],
  ];
}

function saturation(times: number): Matrix {
  const [red, green, blue] = [0.213 * (1 - times), 0.715 * (1 - times), 0.072 * (1 - times)];
  return [
    [red + times, green, blue],
    [red, green + times, blue],
    [red, green, blue + times],
  ];
}

function brighten(pixels: Uint8ClampedArray, light: number, contrast: number) {
  const table = Uint8ClampedArray.from({ length: 256 }, (_, value) => {
    const lit = Math.min(255, value * light);
    return (lit - 127.5) * contrast + 127.5;
  });
  for (let at = 0; at < pixels.length; at += 4) {
    pixels[at] = table[pixels[at] as number] as number;
    pixels[at + 1] = table[pixels[at + 1] as number] as number;
    pixels[at + 2] = table[pixels[at + 2] as number] as number;
  }
}

function mix(pixels: Uint8ClampedArray, [[a, b, c], [d, e, f], [g, h, i]]: Matrix) {
  for (let at = 0; at < pixels.length; at += 4) {
    const red = pixels[at] as number;
    const green = pixels[at + 1] as number;
    const blue = pixels[at + 2] as number;
    pixels[at] = a * red + b * green + c * blue;
    pixels[at + 1] = d * red + e * green + f * blue;
    pixels[at + 2] = g * red + h * green + i * blue;
  }
}
