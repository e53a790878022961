import '../../../../../page/look/creations/showroom.css';
import type { CreationData, CreationRecord } from '../../../../../records/creations/creation.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { el } from '../../../../shared/elements.ts';
import { crField, crSaveBtn } from '../../kit/controls.ts';
import { fontLoaded, writeName } from '../../kit/lettering.ts';
import { crSaveNft } from '../../kit/saving.ts';
import { crModal } from '../../kit/window.ts';
import type { OptionsPanel } from './desk.ts';

/** The scale of the displayed picture, and milliseconds without a change until it is drawn at that scale. */
const DISPLAY_SCALE = 2;
const SHARPEN_DELAY_MS = 250;

interface Showpiece<Work> {
  /** The maker's key, and the category of its works. */
  maker: string;
  cat: string;
  title: string;
  draft: CreationRecord | null;
  /** The size of the saved picture. */
  size?: [width: number, height: number];
  /** Reads a stored work. Returns a new one if there is none. */
  read(kept: unknown): Work;
  begun: Work;
  /** `time` counts the frames of animated works. They are saved as in the first frame. */
  draw(surface: Surface, work: Work, time: number): void;
  /** Adds the options. Called again when another work is shown. */
  choices(desk: OptionsPanel<Work>): void;
  data(work: Work): CreationData;
  /** The name until the player enters one. */
  unnamed(work: Work): string;
  /** An example for the name field. Without it, there is no such field. */
  example?: string;
  /** Whether the picture contains the name. */
  isNamed?: boolean;
  moves?(work: Work): boolean;
}

/** Opens a maker whose works are made from options, with a preview. */
export function openShowpiece<Work extends object>(piece: Showpiece<Work>) {
  const { draft, isNamed } = piece;
  const maker = crModal(piece.title);
  maker.ov.classList.add('showroom');
  const [canvas, figure] = [el('canvas'), el('canvas')];
  const [width, height] = piece.size ?? [512, 512];
  canvas.role = 'img';
  canvas.ariaLabel = 'What you make';
  maker.wrap.append(canvas);
  const choices = el('div', 'crdesk');
  maker.side.append(choices);

  let work = structuredClone(piece.begun);
  let name = draft?.name ?? '';
  let repaint: OptionsPanel<Work>['repaint'] = [];
  let frame = 0;
  let time = 0;
  let sharper: ReturnType<typeof setTimeout> | undefined;

  const write = (text: string) => {
    name = text;
    showPicture();
    maker.changed();
  };
  const field = piece.example ? crField(maker.side, 'Name', name, piece.example, write) : null;
  crSaveBtn(maker.side, null, save);

  function drawWork(sharpness = 1) {
    for (const each of [canvas, figure])
      Object.assign(each, { width: sharpness * width, height: sharpness * height });
    const surface = figure.getContext('2d');
    if (surface) piece.draw(surface, work, time);
    showPicture();
  }

  /** Draws the work at once, and sharper after a moment. Then redraws the previews of the options, one per frame. */
  function showWork() {
    drawWork();
    clearTimeout(sharper);
    sharper = setTimeout(() => maker.ov.isConnected && drawWork(DISPLAY_SCALE), SHARPEN_DELAY_MS);
    cancelAnimationFrame(frame);
    const left = [...repaint];
    const next = () => {
      left.shift()?.();
      if (left.length && maker.ov.isConnected) frame = requestAnimationFrame(next);
    };
    frame = requestAnimationFrame(next);
  }

  function showPicture() {
    paint(canvas, name.trim() || maker.draft?.name || piece.unnamed(work));
  }

  function paint(onto: HTMLCanvasElement, title: string) {
    const surface = onto.getContext('2d');
    if (!surface) return onto;
    surface.drawImage(figure, 0, 0);
    if (isNamed) writeName(surface, title);
    return onto;
  }

  function showChoices() {
    repaint = [];
    choices.replaceChildren();
    const set = (change: Partial<Work>) => {
      Object.assign(work, change);
      showWork();
      maker.changed();
    };
    piece.choices({ side: choices, work, set, repaint });
  }

  async function save(button: HTMLButtonElement) {
    const written = name.trim();
    const picture = (title: string) => {
      time = 0;
      drawWork();
      // A draft keeps its name. Another one is only written on the picture.
      return paint(Object.assign(el('canvas'), { width, height }), maker.draft && written ? written : title);
    };
    await crSaveNft(
      maker,
      piece.cat,
      picture,
      piece.data(work),
      written || piece.unnamed(work),
      null,
      button,
    );
  }

  function show(stored: { work: unknown; name: string }) {
    work = piece.read(stored.work);
    name = String(stored.name);
    if (field) field.value = name;
    showChoices();
    showWork();
  }

  function move() {
    if (!maker.ov.isConnected) return;
    time++;
    if (piece.moves?.(work)) drawWork(DISPLAY_SCALE);
    requestAnimationFrame(move);
  }

  showChoices();
  showWork();
  if (piece.moves) move();
  void fontLoaded().then(showWork);
  maker.guard({ maker: piece.maker, draft, read: () => ({ work: structuredClone(work), name }), show });
}
