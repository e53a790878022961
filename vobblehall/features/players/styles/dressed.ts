import type { Avatar } from '../../../../records/town.ts';
import { CUR } from '../../../map/light/light.ts';
import { drawFitted } from '../../../map/pictures/fitted-pictures.ts';
import { boxOf, drawLooks } from '../../../map/pictures/sprite-drawing.ts';
import { type Look, SPR, type Sprite, sprPage } from '../../../map/pictures/sprites.ts';
import { type BodyParts, bodyParts } from './body-parts.ts';
import { OUTFITS, type Outfit } from './outfits.ts';
import { cutOut, layOver, type Page } from './pixels.ts';

type Surface = CanvasRenderingContext2D;
type Worn = Pick<Avatar, 'hat' | 'shirt'>;

/** A person's picture in clothes of their own: as large as it must be, and made once for each look. */
interface Dressed extends Pick<Sprite, 'w' | 'h' | 'ax' | 'ay'> {
  person: Sprite;
  parts: BodyParts;
  outfit: Outfit;
  head: Sprite | undefined;
  looks: Map<Page, HTMLCanvasElement>;
}

/** More than that aren't kept. */
const MOST = 1000;
/** What moonlight does to red, green and blue. */
const MOON = [0.94, 0.97, 1.14];
/** No cloth is brighter, though its edges may show something that was. */
const BRIGHTEST = { d: 1.12, n: 0.72 };

let atlas = SPR.m;
const wardrobe = new Map<string, Dressed>();

/** Draws a person in a hat and an outfit; false while that can't be shown yet. */
export function drawDressed(surface: Surface, code: string, worn: Worn, x: number, y: number, scale: number) {
  const dressed = dress(code, worn);
  const day = dressed && lookOf(dressed, 'd');
  const night = dressed && (CUR.night > 0.03 || !day) && lookOf(dressed, 'n');
  if (!day && !night) return false;
  const box = boxOf({ ...dressed.person, ...dressed }, code, scale);
  drawFitted(surface, dressed, box, x, y, (onto, left, top) =>
    drawLooks(onto, day && night ? CUR.night : Number(!day), (look) => {
      const picture = (look === 'd' ? day : night) as HTMLCanvasElement;
      onto.drawImage(picture, left + box.left, top + box.top, box.width, box.height);
    }),
  );
  return true;
}

function dress(code: string, { hat, shirt }: Worn) {
  if (atlas !== SPR.m || wardrobe.size > MOST) wardrobe.clear();
  atlas = SPR.m;
  const key = `${code} ${hat} ${shirt}`;
  const known = wardrobe.get(key);
  if (known) return known;
  const person = SPR.ok && SPR.m.get(code);
  const parts = person && bodyParts(person);
  if (!parts) return undefined;
  const head = headIn(hat, code, parts);
  const [ax, ay] = [Math.max(person.ax, head?.ax ?? 0), Math.max(person.ay, head?.ay ?? 0)];
  const w = ax + Math.max(person.w - person.ax, head ? head.w - head.ax : 0);
  const h = ay + person.h - person.ay;
  const outfit = OUTFITS.get(shirt ?? '') ?? {};
  const dressed = { w, h, ax, ay, person, parts, outfit, head, looks: new Map() };
  wardrobe.set(key, dressed);
  return dressed;
}

/** Heads in hats are shown as of people who stand, so they follow the head of who walks. */
function headIn(hat: string | null | undefined, code: string, { tall }: BodyParts) {
  const [who, facing] = code.split('_');
  const head = SPR.m.get(`${hat}_${who}_${facing}`);
  const standing = SPR.m.get(`${who}_${facing}_0`);
  const rise = tall - ((standing && bodyParts(standing)?.tall) ?? tall);
  return head && { ...head, ay: head.ay + rise };
}

/** The picture by day or by night, as soon as its pages are there. */
function lookOf(dressed: Dressed, look: Look) {
  const { person, head, looks } = dressed;
  const pages = look === 'd' ? SPR.D : SPR.N;
  const page = pages[person.p];
  const hats = head && pages[head.p];
  if (!page) void sprPage(person.p, look);
  if (head && !hats) void sprPage(head.p, look);
  if (!page || (head && !hats)) return undefined;
  const known = looks.get(page) ?? paint(dressed, page, hats, look);
  looks.set(page, known);
  return known;
}

function paint(dressed: Dressed, page: Page, hats: Page | undefined, look: Look) {
  const { w, h, ax, ay, person, head } = dressed;
  const body = cutOut(page, person, dressed, ax - person.ax, ay - person.ay);
  const ownHead = head && hats && cutOut(hats, head, dressed, ax - head.ax, ay - head.ay);
  colour(body, dressed, ownHead, look);
  if (ownHead) layOver(body, ownHead);
  const picture = document.createElement('canvas');
  Object.assign(picture, { width: w, height: h });
  picture.getContext('2d', { willReadFrequently: true })?.putImageData(body, 0, 0);
  return picture;
}

/** Gives each part the outfit's colour in the light that falls on it, and takes off the head that a hat comes with. */
function colour({ data }: ImageData, dressed: Dressed, ownHead: ImageData | undefined, look: Look) {
  const { w, ax, ay, person, parts, outfit } = dressed;
  const colours = new Map(Object.entries(outfit).map(([part, hex]) => [part, rgb(hex)]));
  for (let row = 0; row < person.h; row++) {
    for (let column = 0; column < person.w; column++) {
      const pixel = row * person.w + column;
      const part = parts.partAt(pixel);
      if (!part) continue;
      const start = 4 * ((row + ay - person.ay) * w + column + ax - person.ax);
      if (part === 'head') {
        // Where both heads are, the old one closes the seam to the shoulders.
        if (ownHead && (ownHead.data[start + 3] ?? 0) < 60) data[start + 3] = 0;
        continue;
      }
      const cloth = colours.get(part);
      if (!cloth) continue;
      const seen = 0.3 * (data[start] ?? 0) + 0.59 * (data[start + 1] ?? 0) + 0.11 * (data[start + 2] ?? 0);
      const light = Math.min(BRIGHTEST[look], seen / Math.max(30, parts.brightnessAt(pixel)));
      for (const [channel, value] of cloth.entries())
        data[start + channel] = value * light * (look === 'n' ? (MOON[channel] ?? 1) : 1);
    }
  }
}

function rgb(hex: string) {
  return [1, 3, 5].map((start) => Number.parseInt(hex.slice(start, start + 2), 16));
}
