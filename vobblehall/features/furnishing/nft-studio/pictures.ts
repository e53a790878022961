/*
 * Draws and shows the pictures of works. nftDraw paints onto a canvas, either pixel by pixel from
 * a palette or as a whole uploaded image, while nftImg makes an image element from a stored
 * address. Pixel drawings keep hard edges when scaled, and uploaded images are smoothed.
 */
import '../../../../page/look/furnishing/nft-studio.css';
import { PIXELS } from '../../../../records/creations/art.ts';
import { type NftArt, nftPix } from '../../../../records/furnishing/nft-studio.ts';
import { el } from '../../../shared/elements.ts';

/** Draws a work onto a square canvas, without gaps between its pixels. */
export function nftDraw(canvas: HTMLCanvasElement, { kind, data }: Pick<NftArt, 'kind' | 'data'>) {
  const surface = canvas.getContext('2d');
  if (!surface) return;
  surface.clearRect(0, 0, canvas.width, canvas.height);
  if (kind === 'image') return drawWhole(canvas, surface, data);
  const { pal, px } = nftPix(data);
  const cell = canvas.width / PIXELS;
  for (let index = 0; index < PIXELS * PIXELS; index++) {
    // Each character is a hexadecimal index into the palette, so "a" picks colour 10. A missing
    // character or colour becomes black.
    surface.fillStyle = pal[Number.parseInt(px[index] ?? '', 16)] ?? '#000';
    const [column, row] = [index % PIXELS, Math.floor(index / PIXELS)];
    // Rounding the size up closes the seams: a cell of 12.5 is painted 13 wide, and the next one
    // covers the excess.
    surface.fillRect(column * cell, row * cell, Math.ceil(cell), Math.ceil(cell));
  }
}

function drawWhole({ width, height }: HTMLCanvasElement, surface: CanvasRenderingContext2D, address: string) {
  const picture = new Image();
  // The image is drawn after nftDraw has returned. Until it has loaded, or if it fails to load,
  // the canvas stays empty.
  picture.onload = () => {
    // The smaller ratio fits the whole picture in. On a 200×200 canvas, a 400×200 picture is
    // scaled by 0.5 to 200×100 and starts 50 down, which centres it.
    const scale = Math.min(width / picture.width, height / picture.height);
    const [across, down] = [picture.width * scale, picture.height * scale];
    surface.imageSmoothingQuality = 'high';
    surface.drawImage(picture, (width - across) / 2, (height - down) / 2, across, down);
  };
  picture.src = address;
}

/** Only pixel drawings are stored as PNG. They are scaled without smoothing. */
export function isDrawing(address: string) {
  return address.endsWith('.png');
}

export function nftImg(address: string, classes = 'v5nimg') {
  const picture = el('img', classes);
  picture.classList.toggle('sharp', isDrawing(address));
  Object.assign(picture, { src: address, alt: '', loading: 'lazy' });
  return picture;
}

/** Text by a work's creator, which is never translated. */
export function asWritten(tag: 'b' | 'h3' | 'p', text: string) {
  const words = el(tag, null, text);
  // Tells browser translators to leave the element alone.
  words.translate = false;
  return words;
}
