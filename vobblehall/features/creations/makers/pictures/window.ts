import { zezoT } from '../../../../core/language/language.ts';
import { translatePending } from '../../../../core/language/page-texts.ts';
import '../../../../../page/look/creations/showroom.css';
import '../../../../../page/look/creations/pictures.css';
import type { CreationRecord } from '../../../../../records/creations/creation.ts';
import type { PictureKind } from '../../../../../records/creations/pictures.ts';
import { toast } from '../../../../core/message.ts';
import { choiceOf, v3Btn } from '../../../../panel/kit.ts';
import { el, markMeaning } from '../../../../shared/elements.ts';
import { choosePicture } from '../../kit/chosen-file.ts';
import { crSaveBtn, savingHint } from '../../kit/controls.ts';
import { fontLoaded } from '../../kit/lettering.ts';
import { encoded, loadPicture } from '../../kit/packing.ts';
import { saveDraft } from '../../kit/saving.ts';
import { crModal, type MakerWindow } from '../../kit/window.ts';
import { type Layer, newEasel } from './easel.ts';
import { PARTS, type PictureEditor } from './parts.ts';
import { restoreScene } from './reopening.ts';
import { newScene, type Scene } from './scene.ts';
import { touchable } from './touching.ts';

const HINT = savingHint(
  'Saved as your own NFT draft.',
  'Put it onchain in My creations and sell it for $KORL.',
);

const TITLES: Record<PictureKind, string> = {
  photo: '🖼️ Photo editor',
  meme: '😂 Meme maker',
  card: '🃏 Trading card',
};
const MODES = [
  ['photo', 'Photo'],
  ['meme', 'Meme'],
  ['card', 'Card'],
] as const;
/** Sharp enough for any place of a photo, even if only a part of it is visible. */
const SIDES = { longest: 1280, shortest: 720 };

export async function bcStudio(mode: PictureKind, draft: CreationRecord | null) {
  if (!draft) return openWindow(mode, null, newScene(mode));
  const scene = await restoreScene(draft, mode).catch(() => null);
  if (scene) openWindow(mode, draft, scene);
  else toast('Your picture did not arrive. Check your connection and try again.');
}

function openWindow(begunAs: PictureKind, draft: CreationRecord | null, begun: Scene) {
  const maker = crModal(TITLES[begunAs]);
  maker.ov.classList.add('picturing');
  const easel = newEasel(begun);
  const [modes, side] = [el('nav'), el('div', 'crparts')];
  maker.ov.querySelector('header h3')?.after(modes);
  const tools = el('div', 'crow crpicked');
  maker.wrap.append(easel.canvas);
  maker.side.append(side);
  /** Whether a photo was saved, even if it was removed since. Another photo becomes a new work. */
  let hasSavedPhoto = false;
  /** The draft of each kind. A meme and a card of the same photo are different works. */
  const saved = new Map<PictureKind, MakerWindow['draft']>();
  let savedAs = begunAs;

  const changed = (...layers: Layer[]) => {
    easel.show(...layers);
    maker.changed();
  };
  const bench: PictureEditor = { easel, changed, choose, remove: () => setPhoto(null), picked: showPicked };
  const stickers = touchable(easel, { picked: showPicked, changed: maker.changed });
  v3Btn(tools, '➕ Bigger', () => stickers.scale(1.2), 'ghost').dataset.again = '';
  v3Btn(tools, '➖ Smaller', () => stickers.scale(1 / 1.2), 'ghost').dataset.again = '';
  v3Btn(tools, '🗑', stickers.remove, 'ghost').ariaLabel = 'Remove the sticker';
  easel.canvas.onclick = () => {
    if (easel.scene.mode === 'photo' && !easel.photo) choose();
  };

  function showPicked() {
    tools.hidden = !easel.picked;
    easel.show();
  }

  /** Keeps the focus in its place, for players who use the keyboard. */
  function showParts() {
    const { activeElement } = document;
    const at = maker.ov.contains(activeElement) ? activeElement?.textContent : null;
    fillParts();
    // Translates the new buttons first, as the focused one is found by its text.
    translatePending();
    const sameButton =
      at && [...maker.ov.querySelectorAll('button')].find((button) => button.textContent === at);
    if (sameButton) sameButton.focus({ preventScroll: true });
  }

  function fillParts() {
    const { mode } = easel.scene;
    const title = maker.ov.querySelector('header h3');
    if (title) title.textContent = TITLES[mode];
    modes.replaceChildren(choiceOf('What it becomes', MODES, mode, setMode));
    const parts = PARTS.filter(({ fits }) => fits?.(easel) ?? true);
    const sections = parts.map(({ name, fill }) => {
      const section = el('section', 'crdesk');
      section.append(el('h4', null, name));
      fill(section, bench);
      return section;
    });
    side.replaceChildren(...sections);
    markMeaning(maker.side, 'Filters', 'Photo filters');
  }

  function setMode(mode: PictureKind) {
    const { scene } = easel;
    if (mode === 'card') scene.frame = 'none';
    scene.mode = mode;
    showParts();
    changed('ground', 'above');
  }

  function choose() {
    const limits = { types: ['png', 'jpeg', 'webp', 'gif'], most: 15, ...SIDES };
    choosePicture(limits, ({ canvas }) => {
      // The saved draft still belongs to the previous photo.
      if (hasSavedPhoto) {
        maker.detachDraft();
        saved.clear();
      }
      setPhoto(canvas);
    });
  }

  function setPhoto(photo: HTMLCanvasElement | null) {
    easel.photo = photo;
    Object.assign(easel.scene, { photo: photo && encoded(photo, 0.9), part: [0.5, 0.5] });
    showParts();
    changed('ground');
  }

  async function show(scene: Scene) {
    const now = { ...newScene(scene.mode), ...structuredClone(scene) };
    easel.scene = now;
    const photo = scene.photo ? await loadPicture(scene.photo).catch(() => null) : null;
    // Another picture may be open by now.
    if (easel.scene !== now) return;
    easel.photo = photo;
    easel.picked = null;
    showParts();
    showPicked();
    easel.show('ground', 'above');
  }

  async function save(button: HTMLButtonElement) {
    const { mode, card, bg, top, stickers: stuck } = easel.scene;
    if (mode === 'photo' && !easel.photo) return toast('Choose a picture first.');
    const isBare = !easel.photo && !stuck.length;
    const words = { ...card, bg, ...(isBare && { bare: true }) };
    const proposed =
      (mode === 'card' && card.title.trim()) || (mode === 'meme' && top.trim()) || zezoT('My NFT');
    const work = {
      kind: 'nft' as const,
      data: ({ width: w, height: h }: { width: number; height: number }) => ({
        studio: mode,
        cat: mode,
        w,
        h,
        ...(mode === 'card' && { card: words }),
      }),
      picture: easel.finished,
      about: (mode === 'card' && card.sub.trim()) || null,
      ask: 'Name of your NFT:',
      proposed,
    };
    hasSavedPhoto = Boolean(easel.photo);
    if (mode !== savedAs) {
      saved.set(savedAs, maker.draft);
      maker.switchDraft(saved.get(mode) ?? null);
      savedAs = mode;
    }
    await saveDraft(maker, work, button);
  }

  // Puts the sticker tools beside the save button, where they stay visible without covering the picture.
  crSaveBtn(maker.side, null, save, HINT).before(tools);
  void show(begun);
  void Promise.all([fontLoaded(), document.fonts.load('58px Anton')])
    .catch(() => {})
    .then(() => easel.show('above'));
  maker.guard({ maker: begunAs, draft, read: () => structuredClone(easel.scene), show });
  if (begunAs === 'photo' && !draft && !easel.scene.photo) choose();
}
