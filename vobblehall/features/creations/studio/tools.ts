import { NAME } from '../../../../records/creations/creation.ts';
import { OWN_SHOPS } from '../../../../records/creations/on-maps.ts';
import { BACKDROPS, FRAMES, RENDERS, STYLES, VXFN } from '../../../../records/creations/renders.ts';
import { MATERIALS } from '../../../../records/creations/voxels.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { CRCOL } from '../kit/colours.ts';
import { crField, crRow, crSw } from '../kit/controls.ts';
import { TOOLS, type ToolState } from './editing.ts';
import { type ModelWork, modeOf } from './work.ts';

export interface Tools {
  making(): ModelWork;
  hand: ToolState;
  /** Changes the kind or the size. */
  turn(change: Partial<Pick<ModelWork, 'cat' | 'fp'>>): void;
  set(change: Partial<ModelWork>): void;
  /** The examples, which are built when they are pressed. */
  ideas(mode: 'o' | 'b'): HTMLElement;
  clear(): void;
  again(): void;
  rename(name: string): void;
  /** How many renders may still go on chain. Null for drafts. */
  quota: HTMLElement | null;
}

const COLOURS = [
  ...CRCOL,
  '#7cc4ff',
  '#ff9ec7',
  '#1d2a5c',
  '#e3cf9f',
  '#3dbb5c',
  '#14b8a6',
  '#f3e7c9',
  '#ffb020',
];
const KINDS = {
  object: ['🧸 Object', 'For your house or garden: a chair, a teddy, a Christmas tree.'],
  art3d: ['🖼️ Art', 'A 3D artwork with a background and frame. Hang it on your walls.'],
  building: ['🏙️ Building', 'Stands on the map. Right size for 2×2 or 3×3 plots.'],
} as const;
const STYLE_NAMES = { blocks: '▦ Blocky', soft: '◍ Soft', smooth: '● Smooth' };
const BACKDROP_NAMES = {
  sunset: '🌅 Sunset',
  sky: '☁️ Sky',
  night: '🌙 Night',
  studio: '🎞️ Studio',
  mint: '🍃 Mint',
};

const capital = (word: string) => word.charAt(0).toUpperCase() + word.slice(1);

/** What the model becomes, and how it looks. */
export function showKind(side: HTMLElement, tools: Tools) {
  const { making, turn, set, quota } = tools;
  const { cat, fp, fn } = making();
  crRow(
    side,
    null,
    RENDERS.map((kind) => [kind, KINDS[kind][0]] as const),
    cat,
    (kind) => turn({ cat: kind }),
  );
  side.append(el('p', 'crsaid', KINDS[cat][1]));
  if (cat === 'building') {
    const hint = fn
      ? rentOf(fp)
      : 'Pick a business to earn rent with it, or keep it as a building to look at.';
    side.append(
      businessField(fn, (business) => set({ fn: business })),
      el('p', 'crsaid', hint),
    );
    const sizes = [
      [2, '2×2 plots'],
      [3, '3×3 plots'],
    ] as const;
    crRow(side, 'Size on the map', sizes, fp, (size) => turn({ fp: size }));
  }
  showLook(side, tools);
  if (quota) side.append(quota);
}

/** The examples, the tools for changes by hand, and the name. */
export function showHand(side: HTMLElement, { making, ideas, hand, clear, again, rename }: Tools) {
  side.append(ideas(modeOf(making())));
  const tools = Object.entries(TOOLS) as [ToolState['tool'], string][];
  crRow(side, '🛠️ Fine-tune by hand: tap the model', tools, hand.tool, (tool) => {
    hand.tool = tool;
    again();
  });
  const row = el('div', 'crow');
  const mirror = v3Btn(row, '', () => showMirror(!hand.mirror), 'ghost');
  const showMirror = (isOn: boolean) => {
    hand.mirror = isOn;
    mirror.textContent = isOn ? '✓ Mirror' : 'Mirror';
    mirror.ariaPressed = String(isOn);
  };
  showMirror(hand.mirror);
  v3Btn(row, 'Clear', clear, 'ghost');
  side.append(row);
  crRow(side, 'Brush', [1, 2, 3], hand.brush, (brush) => {
    hand.brush = brush;
  });
  crSw(side, 'Colour', COLOURS, hand.colour, (colour) => {
    hand.colour = colour;
    if (hand.tool === 'paint' || hand.tool === 'add') return;
    hand.tool = 'add';
    again();
  });
  const materials = MATERIALS.map((material) => [material, capital(material)] as const);
  crRow(side, 'Material', materials, hand.material, (material) => {
    hand.material = material;
  });
  const { cat, name } = making();
  const example = cat === 'building' ? 'Skyline Tower' : 'Golden Divo';
  crField(side, 'Name', name, example, rename, NAME.most);
}

function showLook(side: HTMLElement, { making, set }: Tools) {
  const { cat, sm, bg, frame } = making();
  const styles = STYLES.map((style) => [style, STYLE_NAMES[style]] as const);
  crRow(side, '✨ Render style: how do you want it to look?', styles, sm, (style) => set({ sm: style }));
  if (cat === 'art3d') {
    const backdrops = BACKDROPS.map((name) => [name, BACKDROP_NAMES[name]] as const);
    crRow(side, 'Background', backdrops, bg, (name) => set({ bg: name }));
    const frames = FRAMES.map((name) => [name, capital(name)] as const);
    crRow(side, 'Frame', frames, frame, (name) => set({ frame: name }));
  }
}

function businessField(chosen: string, choose: (business: string) => void) {
  const field = el('label', 'cfield');
  const select = el('select');
  select.append(...VXFN.map(([code, name]) => new Option(name, code, false, code === chosen)));
  select.onchange = () => choose(select.value);
  field.append(el('span', null, '🏪 Business (optional)'), select);
  return field;
}

function rentOf(side: 2 | 3) {
  const base = side === 3 ? '1,000' : '500';
  return `This building earns rent like a business: ${base} ¢ base rent (${side}×${side}). The amount is fixed by the game and grows like other shops with clans, parks and neighbours. Max ${OWN_SHOPS} businesses per player.`;
}
