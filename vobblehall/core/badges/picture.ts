import { type Frame, frames, ticks } from './frames.ts';
import { G } from './glyphs.ts';
import { colourStops, drawing, gradient, label, nextPicture, own, pixels } from './markup.ts';
import { type Scene, scenes } from './scenes.ts';
import { type Colours, ember, lockedCore, polished, T } from './tiers.ts';

/** The content of a badge. Unknown keys fall back to defaults. */
export interface Picture {
  shape?: string | undefined;
  tier?: string | undefined;
  /** The tier whose colours fill the core. */
  core?: string | undefined;
  glyph?: string | undefined;
  scene?: string | undefined;
  /** Up to six characters, which replace the glyph. */
  text?: string | number | undefined;
  /** Up to twelve characters on a banner below the frame. */
  ribbon?: string | undefined;
  glow?: boolean | undefined;
  /** Not earned yet: grey, with a padlock. */
  locked?: boolean | undefined;
}

const diagonal = 'x2="1" y2="1"';
const downward = 'x2="0" y2="1"';
/** Relative to the whole box, so that all parts share one gradient, and horizontal lines are painted, too. */
const downTheBox = 'gradientUnits="userSpaceOnUse" x1="0" y1="14" x2="0" y2="96"';
const lettering = 'text-anchor="middle" font-family="Unbounded,Arial Black,sans-serif" font-weight="800"';

/** A badge: an emblem or a short text in a frame. */
export function svg(picture: Picture, size?: number) {
  const id = `kb${nextPicture()}`;
  const locked = Boolean(picture.locked);
  const frame: Frame = own(frames, picture.shape) ?? frames.round;
  const metal = locked ? T.steel : (own(T, picture.tier) ?? T.gold);
  const core = locked ? lockedCore : (own(T, picture.core) ?? T.obsidian);
  const shine = locked ? metal : shineOf(metal);
  const ribbon = label(picture.ribbon, 12);
  const width = pixels(size, 64);
  const height = ribbon ? Math.round(width * 1.12) : width;

  return drawing(`0 0 100 ${ribbon ? 112 : 100}`, width, height, [
    gradient(`${id}r`, diagonal, [0, metal.light], [0.45, metal.mid], [0.55, metal.deep], [1, metal.mid]),
    `<radialGradient id="${id}c" cx=".5" cy=".35" r=".75">${colourStops([0, core.light], [0.55, core.mid], [1, core.deep])}</radialGradient>`,
    gradient(`${id}g`, downTheBox, [0, shine.light], [1, shine.mid]),
    picture.glow && !locked ? outline(frame.rim, 1.06, `fill="${metal.mid}" opacity=".35"`) : '',
    outline(frame.rim, 1, `fill="url(#${id}r)"`),
    outline(frame.rim, 1, 'fill="none" stroke="#000" stroke-width="1.5" opacity=".35"'),
    outline(frame.rim, 0.95, `fill="none" stroke="${metal.light}" stroke-width="1.4" opacity=".55"`),
    outline(frame.core, 1.05, `fill="none" stroke="${metal.light}" stroke-width="1.2" opacity=".6"`),
    outline(frame.core, 1, `fill="url(#${id}c)" stroke="${metal.deep}" stroke-width="2"`),
    picture.shape && picture.shape !== 'round'
      ? ''
      : `<path d="${ticks}" stroke="${metal.deep}" stroke-width="1.6" opacity=".55"/>`,
    middle(picture, id, frame, width, { ...shine, spark: locked ? metal.light : '#ffb347' }),
    '<path d="M22 30C34 14 66 14 78 30 66 24 34 24 22 30z" fill="#fff" opacity=".22"/>',
    ribbon ? banner(ribbon, `${id}b`, locked) : '',
    locked ? padlock : '',
  ]);
}

/** The emblem has the colours of the frame, unless they would be invisible on the core. */
function shineOf(metal: Colours) {
  if (metal === T.obsidian) return ember;
  return metal === T.steel ? polished : metal;
}

function outline(course: string, scale: number, paint: string) {
  const shift = Math.round((1 - scale) * 5000) / 100;
  const transform = scale === 1 ? '' : ` transform="translate(${shift} ${shift})scale(${scale})"`;
  return `<path d="${course}" ${paint}${transform}/>`;
}

function middle(
  picture: Picture,
  id: string,
  frame: Frame,
  size: number,
  colours: Colours & { spark: string },
) {
  const paints = { accent: `url(#${id}g)`, metal: colours.mid, shadow: colours.deep, spark: colours.spark };
  const text = label(picture.text, 6);
  if (text) return painted(small(raised(shortText(text)), size), paints);
  const scene: Scene = own(scenes, picture.scene) ?? {};
  const glyph = raised(own(G, picture.glyph)?.join('') ?? '');
  const clip = `<clipPath id="${id}i"><path d="${frame.core}"/></clipPath>`;
  const behind = scene.behind ? `${clip}<g clip-path="url(#${id}i)">${scene.behind}</g>` : '';
  return painted(behind + glyph + (scene.before ?? ''), paints);
}

/** Adds a dark copy below the parts, slightly thicker and lower, as a shadow. */
function raised(parts: string) {
  const thicker = parts
    .replaceAll('"accent"', '"shadow"')
    .replace(/stroke-width="([\d.]+)"/g, (_, width) => `stroke-width="${Number(width) + 3}"`);
  return `<g transform="translate(0 2)" stroke="shadow" stroke-width="3" stroke-linejoin="round">${thicker}</g>${parts}`;
}

/** Enlarges the text of tiny pictures, such as the level beside a name. */
function small(text: string, size: number) {
  return size < 30 ? `<g transform="translate(-20 -21)scale(1.4)">${text}</g>` : text;
}

function painted(parts: string, paints: Record<string, string>) {
  return parts.replace(/"(accent|metal|shadow|spark)"/g, (_, name) => `"${paints[name]}"`);
}

function shortText(text: string) {
  const size = text.length < 3 ? 30 : text.length === 3 ? 22 : 18;
  return `<text x="50" y="${text.length < 3 ? 62 : 59}" ${lettering} font-size="${size}" fill="accent">${text}</text>`;
}

function banner(word: string, paint: string, locked: boolean) {
  const size = word.length <= 6 ? 10 : word.length <= 8 ? 8.5 : 7.5;
  return [
    gradient(paint, downward, [0, locked ? '#59626c' : '#ff5d5e'], [1, locked ? '#2a2f35' : '#a3151b']),
    `<path d="M8 84H92L86 94 92 104H8L14 94z" fill="url(#${paint})" stroke="#000" stroke-opacity=".3"/>`,
    `<text x="50" y="98.5" ${lettering} font-size="${size}" letter-spacing=".5" fill="#fff">${word}</text>`,
  ].join('');
}

const padlock = [
  '<circle cx="70" cy="66" r="12" fill="#2a2f35" stroke="#59626c" stroke-width="2"/>',
  '<rect x="64" y="64" width="12" height="9" rx="2" fill="#c9d1d9"/>',
  '<path d="M66.5 64V61a3.5 3.5 0 0 1 7 0V64" fill="none" stroke="#c9d1d9" stroke-width="2"/>',
].join('');

export function medal(place: number, size?: number) {
  const id = `km${nextPicture()}`;
  const { deep, mid, light } = own({ 1: T.gold, 2: T.silver, 3: T.bronze }, place) ?? T.steel;
  const width = pixels(size, 40);
  const digits = (y: number, paint: string) =>
    `<text x="50" y="${y}" ${lettering} font-size="38" ${paint}>${label(place, 6)}</text>`;
  return drawing('0 0 100 120', width, Math.round(width * 1.2), [
    gradient(id, diagonal, [0, light], [0.5, mid], [1, deep]),
    '<path d="M28 0H46L58 40H40z" fill="#c9262c"/><path d="M72 0H54L42 40H60z" fill="#e84142"/>',
    '<path d="M34 0H40L52 40H46zM66 0H60L48 40H54z" fill="#fff" opacity=".85"/>',
    `<circle cx="50" cy="76" r="38" fill="url(#${id})"/>`,
    '<circle cx="50" cy="76" r="38" fill="none" stroke="#000" stroke-width="1.5" opacity=".3"/>',
    `<circle cx="50" cy="76" r="35.5" fill="none" stroke="${light}" stroke-width="1.6" opacity=".6"/>`,
    `<circle cx="50" cy="76" r="29" fill="none" stroke="${deep}" stroke-width="2.5" opacity=".6"/>`,
    digits(91.5, `fill="${light}" opacity=".7"`),
    digits(90, `fill="${deep}"`),
    '<path d="M24 62C34 46 66 46 76 62 66 56 34 56 24 62z" fill="#fff" opacity=".3"/>',
  ]);
}

export function icon(glyph: string, size?: number) {
  const id = `ki${nextPicture()}`;
  const width = pixels(size, 24);
  return drawing('14 14 72 72', width, width, [
    gradient(id, downTheBox, [0, '#ff6b6b'], [1, '#c8262c']),
    painted(own(G, glyph)?.join('') ?? '', { accent: `url(#${id})` }),
  ]);
}
