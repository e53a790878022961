import { zezoT } from '../../../../core/language/language.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { el } from '../../../../shared/elements.ts';
import { fontOf } from '../../kit/lettering.ts';
import { drawCard } from './card.ts';
import { drawFrame } from './frames.ts';
import { drawMeme } from './meme.ts';
import { drawGround } from './photo.ts';
import { photoBox, type Scene, SIDE, type Sticker } from './scene.ts';
import { drawSticker, markSticker } from './stickers.ts';

export type Layer = 'ground' | 'above';

/**
 * The scale of the displayed picture, and milliseconds without a change until the photo is drawn at that scale, too.
 */
const DISPLAY_SCALE = 2;
const SHARPEN_DELAY_MS = 250;

function newLayer(sharpness = 1) {
  const canvas = el('canvas');
  canvas.width = canvas.height = SIDE * sharpness;
  const surface = canvas.getContext('2d');
  if (!surface) throw new Error('No canvas');
  surface.scale(sharpness, sharpness);
  return surface;
}

/**
 * Shows a picture while it is made. The layers below and above the stickers are cached, so that a sticker can follow
 * the finger.
 */
export function newEasel(begun: Scene) {
  const [screen, above, quick, fine] = [
    newLayer(DISPLAY_SCALE),
    newLayer(DISPLAY_SCALE),
    newLayer(),
    newLayer(DISPLAY_SCALE),
  ];
  let ground = quick;
  let resting: ReturnType<typeof setTimeout> | undefined;
  const old = new Set<Layer>(['ground', 'above']);
  let frame = 0;
  /** Where the selected sticker was last drawn. Null if other parts have changed since. */
  let before: Sticker | null = null;
  const easel = {
    canvas: screen.canvas,
    scene: begun,
    photo: null as HTMLCanvasElement | HTMLImageElement | null,
    picked: null as Sticker | null,
    /** Redraws the picture in the next frame, with these layers repainted. */
    show(...layers: Layer[]) {
      for (const layer of layers) old.add(layer);
      before = null;
      easel.follow();
    },
    /** Redraws only the place of the selected sticker. */
    follow() {
      frame ||= requestAnimationFrame(() => easel.paint());
    },
    paint() {
      cancelAnimationFrame(frame);
      frame = 0;
      const { scene, photo, picked } = easel;
      if (old.delete('ground')) {
        ground = quick;
        drawGround(ground, scene, photo);
        clearTimeout(resting);
        resting = setTimeout(sharpen, SHARPEN_DELAY_MS);
      }
      if (old.delete('above')) drawAbove(above, scene, true);
      screen.save();
      if (before && picked) clipTo(screen, before, picked);
      compose(screen, scene, ground, above);
      if (scene.mode === 'photo' && !photo) drawHint(screen);
      if (picked) markSticker(screen, picked);
      screen.restore();
      before = picked && { ...picked };
    },
    /** Returns the picture to save. A card without a title gets the name of the work. */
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
    if (!screen.canvas.isConnected) return;
    ground = fine;
    drawGround(ground, easel.scene, easel.photo);
    easel.show();
  }
  return easel;
}

export type Easel = ReturnType<typeof newEasel>;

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

/** Hints replace missing texts of a card, but aren't saved. */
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

function drawHint(surface: Surface) {
  surface.save();
  Object.assign(surface, { textAlign: 'center', fillStyle: 'rgb(255 255 255 / 0.9)' });
  Object.assign(surface, { shadowColor: 'rgb(20 6 18 / 0.4)', shadowBlur: 10 });
  surface.font = fontOf('800 24px');
  surface.fillText(zezoT('Tap "Choose a picture"'), SIDE / 2, SIDE / 2);
  surface.restore();
}
