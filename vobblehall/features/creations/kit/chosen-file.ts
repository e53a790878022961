import { toast } from '../../../core/message.ts';
import { el } from '../../../shared/elements.ts';
import { isWhole } from './whole-picture.ts';

export interface ChosenPicture {
  /** As people see it: photos of phones tell apart how they were held. */
  canvas: HTMLCanvasElement;
  /** The size that it had. */
  width: number;
  height: number;
}

interface Wanted {
  /** "png", "gif" and the like. */
  types: readonly string[];
  /** In MB. */
  most: number;
  /** The longest side that is needed. */
  longest: number;
  /** The other side, where only a part of a long picture is seen at a time. */
  shortest?: number;
}

/** Nothing longer is kept, however narrow it is. */
const LONGEST = 4096;

/** Lets the player choose a picture of theirs. */
export function choosePicture(
  { types, most, ...sides }: Wanted,
  chosen: (picture: ChosenPicture, file: File) => unknown,
) {
  const accept = types.map((type) => `image/${type}`).join();
  chooseFile(accept, most, async (file) => {
    const picture = await pictureOf(file, sides).catch(() => null);
    if (picture) chosen(picture, file);
    else toast('That file is not a picture we can read.');
  });
}

/** The same for any file of so many MB at most. Browsers ask for one only right after a press. */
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

/**
 * A photo of 15 MB unfolds to 200: drawn before it is decoded, it is only decoded as large as it is needed, and nothing
 * else of it stays.
 */
async function pictureOf(
  file: File,
  { longest, shortest = 0 }: Pick<Wanted, 'longest' | 'shortest'>,
): Promise<ChosenPicture> {
  if (!isWhole(new Uint8Array(await file.arrayBuffer()))) throw new Error('Half a picture');
  const image = el('img');
  const address = URL.createObjectURL(file);
  try {
    await new Promise((done, failed) => {
      image.onload = done;
      image.onerror = failed;
      image.src = address;
    });
    const { naturalWidth: width, naturalHeight: height } = image;
    const enough = Math.min(shortest / Math.min(width, height), LONGEST / Math.max(width, height));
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
