import { drawPixels } from '../backend/city/creations/pixel-artist.ts';
import { memes, pictureFor } from '../backend/content/trading/memes.ts';
import { crPack, loadPicture } from '../vobblehall/features/creations/kit/packing.ts';
import { newEasel } from '../vobblehall/features/creations/makers/pictures/easel.ts';
import { newScene } from '../vobblehall/features/creations/makers/pictures/scene.ts';
import { pictureOf } from '../vobblehall/features/creations/makers/pixels/board.ts';

/** The pictures by file name. */
async function finishMemes() {
  const letters = 'url(/vobblehall/fonts/anton-latin-400-normal.woff2)';
  document.fonts.add(await new FontFace('Anton', letters, { weight: '100 1000' }).load());
  const pictures: Record<string, string | null> = {};
  for (const meme of memes) {
    const { words, top, bottom } = meme;
    const easel = newEasel({ ...newScene('meme'), top, bottom });
    easel.photo = await loadPicture(pictureOf(drawPixels(words) ?? '', 512));
    pictures[pictureFor(meme)] = crPack(easel.finished(''));
  }
  return pictures;
}

Object.assign(window, { finishMemes });
