import { MAX_TEXT_LENGTH } from '../../../../../records/creations/pictures.ts';
import { choiceOf, v3Btn } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { crField, crRow } from '../../kit/controls.ts';
import { slider } from '../../kit/slider.ts';
import { backdrops } from '../showroom/desk.ts';
import type { Easel, Layer } from './easel.ts';
import type { Filters, Frame } from './scene.ts';
import { newSticker, STU_ST } from './stickers.ts';

export interface PictureEditor {
  easel: Easel;
  /** Repaints these layers after a change. */
  changed(...layers: Layer[]): void;
  choose(): void;
  remove(): void;
  /** Call it when another sticker is selected. */
  picked(): void;
}

interface EditorSection {
  name: string;
  fits?(easel: Easel): boolean;
  fill(side: HTMLElement, bench: PictureEditor): void;
}

const SLIDERS: [name: string, filter: keyof Filters, min: number, max: number][] = [
  ['Light', 'light', 40, 180],
  ['Contrast', 'contrast', 40, 180],
  ['Colour', 'colour', 0, 250],
  ['Warm', 'warm', 0, 100],
  ['Grey', 'grey', 0, 100],
];

export const PARTS: EditorSection[] = [
  {
    name: 'Picture',
    fill(side, { easel, changed, choose, remove }) {
      const row = el('div', 'crow');
      v3Btn(row, '📷 Choose a picture', choose, easel.photo ? 'ghost' : '');
      if (easel.photo) v3Btn(row, 'Remove picture', remove, 'ghost');
      side.append(row);
      if (easel.photo) side.append(el('p', 'crsaid', 'Drag the picture to show another part of it.'));
      const { scene } = easel;
      backdrops(side, scene.bg, (bg) => {
        scene.bg = bg;
        changed('ground');
      });
    },
  },
  {
    name: 'Text',
    fits: ({ scene }) => scene.mode !== 'photo',
    fill(side, bench) {
      if (bench.easel.scene.mode === 'meme') memeWords(side, bench);
      else cardWords(side, bench);
    },
  },
  {
    name: 'Frame',
    fits: ({ scene }) => scene.mode !== 'card',
    fill(side, { easel: { scene }, changed }) {
      const frames = [
        ['none', 'None'],
        ['gold', 'Gold'],
        ['white', 'White'],
        ['neon', 'Neon'],
      ] as const;
      const choose = (frame: Frame) => {
        scene.frame = frame;
        changed('ground', 'above');
      };
      side.append(choiceOf<Frame>('Frame', frames, scene.frame, choose));
    },
  },
  {
    name: 'Filters',
    fits: ({ photo }) => Boolean(photo),
    fill(side, { easel: { scene }, changed }) {
      for (const [name, filter, min, max] of SLIDERS) {
        const range = { min, max, step: 1, value: scene.filters[filter] };
        const set = (value: number) => {
          scene.filters[filter] = value;
          changed('ground');
        };
        side.append(slider(name, range, set));
      }
    },
  },
  {
    name: 'Stickers',
    fill(side, { easel, changed, picked }) {
      side.append(el('small', null, 'Stickers: tap to add, drag to move'));
      const row = el('div', 'cricons');
      row.dataset.noicon = '';
      for (const e of STU_ST) {
        const add = () => {
          const sticker = newSticker(e, easel.scene.stickers);
          easel.scene.stickers.push(sticker);
          easel.picked = sticker;
          picked();
          changed();
        };
        v3Btn(row, e, add).className = '';
      }
      side.append(row);
    },
  },
];

function memeWords(side: HTMLElement, { easel: { scene }, changed }: PictureEditor) {
  const field = (name: string, position: 'top' | 'bottom', example: string) =>
    crField(side, name, scene[position], example, (text) => set({ [position]: text }), MAX_TEXT_LENGTH);
  const set = (change: Partial<typeof scene>) => {
    Object.assign(scene, change);
    changed('above');
  };
  field('Top text', 'top', 'WHEN $KORL…');
  field('Bottom text', 'bottom', '…SENDS IT');
  const letters = [
    ['impact', 'Impact'],
    ['round', 'Round'],
    ['serif', 'Serif'],
  ] as const;
  crRow(side, 'Letters', letters, scene.letters, (chosen) => set({ letters: chosen }));
}

function cardWords(side: HTMLElement, { easel: { scene }, changed }: PictureEditor) {
  const { card } = scene;
  const set = (change: Partial<typeof card>) => {
    Object.assign(card, change);
    changed('above');
  };
  crField(side, 'Card name', card.title, 'Golden Divo', (title) => set({ title }), MAX_TEXT_LENGTH);
  const example = 'Rare bull from Wall Street. Rent +10%.';
  crField(side, 'Card text', card.sub, example, (sub) => set({ sub }), MAX_TEXT_LENGTH);
  const stars = [1, 2, 3, 4, 5].map((count) => [count, '★'.repeat(count)] as const);
  const row = choiceOf('Stars', stars, card.stars, (count) => set({ stars: count }));
  row.dataset.noicon = '';
  side.append(el('small', null, 'Stars'), row);
  const rarities = [
    ['COMMON', 'Common'],
    ['RARE', 'Rare'],
    ['EPIC', 'Epic'],
    ['LEGENDARY', 'Legendary'],
  ] as const;
  crRow(side, 'How rare it is', rarities, card.rar, (rar) => set({ rar }));
}
