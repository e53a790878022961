import { zezoT } from '../../../../core/language/language.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { el } from '../../../../shared/elements.ts';
import { faceOf } from '../../kit/lettering.ts';
import { drawCard } from './card.ts';
import { drawFrame } from './frames.ts';
import { drawMeme } from './meme.ts';
import { drawGround } from './photo.ts';
import { photoBox, type Scene, SIDE, type Sticker } from './scene.ts';
import { drawSticker, markSticker } from './stickers.ts';

export type Layer = 'ground' | 'above';

/** Pixels for each one that is saved, and how long the player rests before the photo gets them, too. */
const SHARP = 2;
const REST = 250;

function newLayer(sharpness = 1) {
  const canvas = el('canvas');
  canvas.width = canvas.height = SIDE * sharpness;
  const surface = canvas.getContext('2d');
  if (!surface) throw new Error('No canvas');
  surface.scale(sharpness, sharpness);
  return surface;
}

/**
 * Shows a picture while it is made. What lies below the stickers, and above them, is drawn only when it changes, so that a
 * sticker follows the finger.
 */
export function newEasel(begun: Scene) {
  const [shown, above, quick, fine] = [newLayer(SHARP), newLayer(SHARP), newLayer(), newLayer(SHARP)];
  let ground = quick;
  let resting: ReturnType<typeof setTimeout> | undefined;
  const old = new Set<Layer>(['ground', 'above']);
  let coming = 0;
  /** Where the picked sticker was drawn, as long as nothing else changes. */
  let before: Sticker | null = null;
  const easel = {
    canvas: shown.canvas,
    scene: begun,
    photo: null as HTMLCanvasElement | HTMLImageElement | null,
    picked: null as Sticker | null,
    /** Draws it in the next frame, with those layers anew. */
    show(...layers: Layer[]) {
      for (const layer of layers) old.add(layer);
      before = null;
      easel.follow();
    },
    /** The same where only the picked sticker has moved: the rest of the picture stays. */
    follow() {
      coming ||= requestAnimationFrame(() => easel.paint());
    },
    paint() {
      cancelAnimationFrame(coming);
      coming = 0;
      const { scene, photo, picked } = easel;
      if (old.delete('ground')) {
        ground = quick;
        drawGround(ground, scene, photo);
        clearTimeout(resting);
        resting = setTimeout(sharpen, REST);
      }
      if (old.delete('above')) drawAbove(above, scene, true);
      shown.save();
      if (before && picked) clipTo(shown, before, picked);
      compose(shown, scene, ground, above);
      if (scene.mode === 'photo' && !photo) sayHint(shown);
      if (picked) markSticker(shown, picked);
      shown.restore();
      before = picked && { ...picked };
    },
    /** The picture as others will see it. A card without a name bears that of the work. */
    finished(name: string) {
      easel.paint();
      const { scene } = easel;
      const [picture, final] = [newLayer(), newLayer()];
      const card = { ...scene.card, title: scene.card.title.trim() || name };
      drawAbove(final, { ...scene, card }, false);
      compose(picture, scene, ground, final);
      return picture.canvas;
    },
  };
  function sharpen() {
    if (!shown.canvas.isConnected) return;
    ground = fine;
    drawGround(ground, easel.scene, easel.photo);
    easel.show();
  }
  return easel;
}

export type Easel = ReturnType<typeof newEasel>;

/** Leaves everything as it is but the places of some stickers. */
function clipTo(surface: Surface, ...stickers: Sticker[]) {
  surface.beginPath();
  for (const { x, y, size } of stickers) surface.rect(x - 0.8 * size, y - 0.8 * size, 1.6 * size, 1.6 * size);
  surface.clip();
}

function compose(onto: Surface, scene: Scene, ground: Surface, above: Surface) {
  onto.drawImage(ground.canvas, 0, 0, SIDE, SIDE);
  onto.save();
  if (scene.mode === 'card') {
    const { x, y, width, height } = photoBox(scene);
    onto.beginPath();
    onto.rect(x, y, width, height);
    onto.clip();
  }
  for (const sticker of scene.stickers) drawSticker(onto, sticker);
  onto.restore();
  onto.drawImage(above.canvas, 0, 0, SIDE, SIDE);
}

/** Hints stand where the words of a card will be, for its maker alone. */
function drawAbove(surface: Surface, scene: Scene, withHints: boolean) {
  surface.clearRect(0, 0, SIDE, SIDE);
  if (scene.mode === 'meme') drawMeme(surface, scene);
  if (scene.mode !== 'card') return drawFrame(surface, scene.frame);
  const { title, sub, ...rest } = scene.card;
  const hints = withHints
    ? ['Card name', 'Write a short line about your card.'].map((hint) => zezoT(hint))
    : ['', ''];
  drawCard(surface, { ...rest, title: title || (hints[0] ?? ''), sub: sub || (hints[1] ?? '') });
}

function sayHint(surface: Surface) {
  surface.save();
  Object.assign(surface, { textAlign: 'center', fillStyle: 'rgb(255 255 255 / 0.9)' });
  Object.assign(surface, { shadowColor: 'rgb(20 6 18 / 0.4)', shadowBlur: 10 });
  surface.font = faceOf('800 24px');
  surface.fillText(zezoT('Tap "Choose a picture"'), SIDE / 2, SIDE / 2);
  surface.restore();
}
