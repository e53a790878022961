import { toast } from '../../../core/message.ts';
import { el } from '../../../shared/elements.ts';
import { isComplete } from './complete-picture.ts';

export interface ChosenPicture {
  /** Rotated upright, as phones store photos with their orientation. */
  canvas: HTMLCanvasElement;
  /** The original size. */
  width: number;
  height: number;
}

interface PictureLimits {
  /** Such as "png" or "gif". */
  types: readonly string[];
  /** Megabytes. */
  most: number;
  /** The pixels that are needed on the longer side. */
  longest: number;
  /** The pixels that are needed on the shorter side, if only a part of a long picture is visible at a time. */
  shortest?: number;
}

/** The maximum length of any side. */
const MAX_SIDE = 4096;

export function choosePicture(
  { types, most, ...sides }: PictureLimits,
  chosen: (picture: ChosenPicture, file: File) => unknown,
) {
  const accept = types.map((type) => `image/${type}`).join();
  chooseFile(accept, most, async (file) => {
    const picture = await pictureOf(file, sides).catch(() => null);
    if (picture) chosen(picture, file);
    else toast('That file is not a picture we can read.');
  });
}

/** Lets the player choose a file of up to `most` megabytes. Browsers only open the file picker right after a press. */
export function chooseFile(accept: string, most: number, chosen: (file: File) => unknown) {
  const input = el('input');
  Object.assign(input, { type: 'file', accept });
  input.onchange = () => {
    const [file] = input.files ?? [];
    if (file && file.size > most * 1_000_000) toast(`That file is too big (max ${most} MB).`);
    else if (file) chosen(file);
  };
  input.click();
}

/** Scales a picture down while it is decoded. At full size, a photo of 15 MB would take 200 MB of memory. */
async function pictureOf(
  file: File,
  { longest, shortest = 0 }: Pick<PictureLimits, 'longest' | 'shortest'>,
): Promise<ChosenPicture> {
  if (!isComplete(new Uint8Array(await file.arrayBuffer()))) throw new Error('Half a picture');
  const image = el('img');
  const address = URL.createObjectURL(file);
  try {
    await new Promise((done, failed) => {
      image.onload = done;
      image.onerror = failed;
      image.src = address;
    });
    const { naturalWidth: width, naturalHeight: height } = image;
    const enough = Math.min(shortest / Math.min(width, height), MAX_SIDE / Math.max(width, height));
    const scale = Math.min(1, Math.max(longest / Math.max(width, height), enough));
    const canvas = el('canvas');
    canvas.width = Math.max(1, Math.round(width * scale));
    canvas.height = Math.max(1, Math.round(height * scale));
    const surface = canvas.getContext('2d');
    if (!surface) throw new Error('No canvas');
    surface.imageSmoothingQuality = 'high';
    surface.drawImage(image, 0, 0, canvas.width, canvas.height);
    return { canvas, width, height };
  } finally {
    image.removeAttribute('src');
    URL.revokeObjectURL(address);
  }
}
