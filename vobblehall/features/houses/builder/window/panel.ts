import {
  type HouseDesign,
  ROOF_STYLES,
  type RoofStyle,
  STOREY_LEVELS,
  STOREYS,
  WALL_COLOUR,
} from '../../../../../records/houses/house-design.ts';
import { choiceOf, v3Btn } from '../../../../panel/kit.ts';
import { el } from '../../../../shared/elements.ts';
import { colourChoice } from '../../../building/house-designer/choices.ts';
import { change, type Editor, type Tab } from '../editor.ts';
import { colourOrOwn } from './colours.ts';
import type { Choice } from './icons.ts';
import { FLOORS, FURNITURE, GARDEN, OPENINGS, pieceChoice } from './pieces.ts';
import { selectedPanel } from './selected.ts';
import { worksInRooms, worksOnWalls } from './works.ts';

const WALLS = ['#f1ebe0', '#e9d5b7', '#d9e4ea', '#f4d6d0', '#c9d9c0', '#3b3f4a'];
const PAINTS = [
  ...['#f1ebe0', '#e9d5b7', '#d9e4ea', '#f4d6d0', '#c9d9c0', '#f6e3a1', '#b8cde8', '#e8b4b4'],
  ...['#9c6b4e', '#a5402d', '#6f7b8a', '#3b3f4a', '#ffffff'],
];
const ROOFS = ['#a5402d', '#7a2e22', '#545864', '#3b3f4a', '#2f5d8a', '#3f6b3a', '#8a6a3a', '#d8d2c4'];
const ROOF_NAMES: Record<RoofStyle, string> = { gable: 'Gable', hip: 'Hip', flat: 'Flat', none: 'No roof' };

/** Returns the options of the current tool. `update` redraws the house after a change. */
export function panelOf(editor: Editor, update: () => void): HTMLElement[] {
  return PANELS[editor.tab]?.(editor, update) ?? [];
}

type Panel = (editor: Editor, update: () => void) => HTMLElement[];

const PANELS: Partial<Record<Tab, Panel>> = {
  room: (editor) => [
    pieces(editor, 'Floor of the room', FLOORS, {
      isChosen: ({ code }) => code === editor.rpick,
      choose: ({ code }) => Object.assign(editor, { rpick: code, floor: code }),
      per: ' / tile',
    }),
  ],
  open: (editor) => [
    pieces(editor, 'Doors & windows', OPENINGS, {
      isChosen: ({ code }) => code === editor.opening,
      choose: ({ code }) => Object.assign(editor, { opening: code }),
    }),
    ...lockedOf(editor, OPENINGS),
    ...(editor.mode.hasWorks ? [worksOnWalls(editor)] : []),
  ],
  floor: (editor) => [
    pieces(editor, 'Floors to walk on', FLOORS, {
      isChosen: ({ code }) => code === editor.floor,
      choose: ({ code }) => Object.assign(editor, { floor: code }),
    }),
    ...lockedOf(editor, FLOORS),
  ],
  furn: (editor) => [
    turnButton(editor),
    items(editor, 'Furniture', FURNITURE),
    ...lockedOf(editor, FURNITURE),
    ...(editor.mode.hasWorks ? worksInRooms(editor) : []),
  ],
  garden: (editor) => [items(editor, 'Garden', GARDEN), ...lockedOf(editor, GARDEN)],
  stairs: (editor) => {
    const locked = UPSTAIRS.filter(([, level]) => level > editor.mode.level());
    const text = UPSTAIRS.map(([name, level]) => `${name} from level ${level}`).join(', ');
    return [...(locked.length ? [el('p', null, `🔒 ${text}.`)] : []), turnButton(editor)];
  },
  wall: (editor, update) => [
    colourChoice('Wall colour', WALLS, editor.d.wc ?? WALL_COLOUR, (wc) => {
      change(editor, { ...editor.d, wc });
      update();
    }),
  ],
  paint: (editor) => [
    colourOrOwn(
      'Wall paint',
      PAINTS,
      editor.paintc,
      (colour) => {
        editor.paintc = colour;
      },
      'House colour',
    ),
  ],
  roof: (editor, update) => {
    const set = (part: HouseDesign['roof']) => {
      change(editor, { ...editor.d, roof: { ...editor.d.roof, ...part } });
      editor.roofPrev = editor.d.roof?.s !== 'none';
      update();
    };
    const styles = ROOF_STYLES.map((style) => [style, ROOF_NAMES[style]] as const);
    return [
      choiceOf('Roof', styles, editor.d.roof?.s ?? 'flat', (s) => set({ s })),
      colourChoice('Roof colour', ROOFS, editor.d.roof?.c ?? '', (c) => set({ c })),
    ];
  },
  select: selectedPanel,
};

const UPSTAIRS = STOREYS.map((name, storey) => [name, STOREY_LEVELS[storey] ?? 0] as const).slice(1);

function pieces(
  { mode }: Editor,
  title: string,
  choices: Choice[],
  options: Pick<Parameters<typeof pieceChoice>[0], 'isChosen' | 'choose' | 'per'>,
) {
  return pieceChoice({ title, pieces: choices, level: mode.level(), ...options });
}

/** The note that more choices can be unlocked. */
function lockedOf({ mode }: Editor, choices: Choice[]) {
  const { length } = choices.filter(({ level }) => level > mode.level());
  const text = `🔒 ${length} more pieces unlock as your empire level goes up. Grow your city to unlock them.`;
  return length ? [el('p', null, text)] : [];
}

function items(editor: Editor, title: string, choices: Choice[]) {
  return pieces(editor, title, choices, {
    isChosen: ({ code, model }) => code === editor.ipick && (!model || model === editor.carm),
    choose: ({ code, model }) => Object.assign(editor, { ipick: code, ...(model && { carm: model }) }),
  });
}

function turnButton(editor: Editor) {
  const row = el('div', 'crow');
  const text = () => `↻ Turn (${editor.rot * 90}°)`;
  v3Btn(
    row,
    text(),
    (button) => {
      editor.rot = (editor.rot + 1) % 4;
      button.textContent = text();
    },
    'ghost',
  );
  return row;
}
