import { type CreationRecord, MAKERS_PART } from '../../../../../records/creations/creation.ts';
import { zezoT } from '../../../../core/language/language.ts';
import { el } from '../../../../shared/elements.ts';
import { pts } from '../../../../shared/format.ts';
import { gameAddress, shortenUrl } from '../../../../shared/sharing.ts';
import { fontOf } from '../../kit/lettering.ts';
import { shortened, splitInTwo } from '../../kit/shortening.ts';
import { crCatName, makerOf } from '../names.ts';
import { isPixelArt } from '../picture.ts';

type Pen = CanvasRenderingContext2D;

const WIDTH = 1080;
const HEIGHT = 1350;
const SERIF = 'Georgia, "Times New Roman", serif';
const INK = '#1b1a17';
const FAINT = '#8b8577';
/** The maximum width of a value. Longer ones are shortened. */
const MAX_VALUE_WIDTH = 560;

/** Draws a work as a collectible card. Without `picture`, the plinth stays empty. */
export function crShowcaseDraw(work: CreationRecord, picture: HTMLCanvasElement | null) {
  const card = el('canvas');
  Object.assign(card, { width: WIDTH, height: HEIGHT });
  const pen = card.getContext('2d');
  if (!pen) throw new Error('No canvas');
  pen.fillStyle = '#e9e2d3';
  pen.fillRect(0, 0, WIDTH, HEIGHT);
  drawBox(pen, [40, 40, 1000, 1270, 36], '#f7f3ea', [3, '#d8cfbd']);
  drawName(
    pen,
    work.name || zezoT('Untitled'),
    drawCategory(pen, zezoT(crCatName(work)).toUpperCase()) - 110,
  );
  drawStage(pen);
  if (picture) {
    pen.imageSmoothingEnabled = !isCrisp(work, picture);
    pen.imageSmoothingQuality = 'high';
    drawPicture(pen, picture);
  }
  drawFacts(pen, factsOf(work));
  const brand = fontOf('900 30px');
  write(pen, 'KORL', brand, INK, [90, 1262]);
  write(pen, 'ZEZO', brand, '#e84142', [90 + pen.measureText('KORL ').width, 1262]);
  writeRight(pen, shortenUrl(gameAddress()), fontOf('600 22px'), FAINT, [990, 1262]);
  return card;
}

export const FACES = [fontOf('600 22px'), fontOf('700 22px'), fontOf('800 30px'), fontOf('900 30px')];

/** Small pictures are scaled without smoothing, to show their pixels. Frames of an animation aren't. */
function isCrisp(work: CreationRecord, { width }: HTMLCanvasElement) {
  return isPixelArt(work) || (work.kind === 'nft' && width < 200 && !makerOf(work)?.strip?.(work));
}

function drawName(pen: Pen, name: string, room: number) {
  const set = (size: number) => {
    pen.font = `600 ${size}px ${SERIF}`;
    return pen.measureText(name).width;
  };
  const size = Math.min(52, Math.floor((52 * room) / set(52)));
  const lines = size < 40 ? splitInTwo(name) : [name];
  const font = `600 ${size < 40 ? 38 : size}px ${SERIF}`;
  for (const [row, line] of lines.entries())
    write(pen, line, font, INK, [90, lines.length > 1 ? 116 + 46 * row : 140], room);
}

/** Returns the left edge of the label. */
function drawCategory(pen: Pen, name: string) {
  pen.font = fontOf('800 22px');
  const width = pen.measureText(name).width + 40;
  drawBox(pen, [990 - width, 100, width, 44, 22], '#efe7d6');
  write(pen, name, pen.font, '#8a6a1f', [1010 - width, 130]);
  return 990 - width;
}

function drawStage(pen: Pen) {
  const wall = pen.createLinearGradient(0, 190, 0, 890);
  wall.addColorStop(0, '#f1ece1');
  wall.addColorStop(1, '#e3dccb');
  drawBox(pen, [90, 190, 900, 700, 28], wall, [2, '#ddd3c0']);
  pen.fillStyle = 'rgb(60 45 20 / 0.18)';
  pen.beginPath();
  pen.ellipse(540, 740, 316.2, 84, 0, 0, 2 * Math.PI);
  pen.fill();
  drawShape(pen, '230,680 540,820 540,860 230,720', '#6b4f21');
  drawShape(pen, '850,680 540,820 540,860 850,720', '#57401a');
  drawShape(pen, '540,540 850,680 540,820 230,680', '#b08a3e');
  drawShape(pen, '540,549.8 828.3,680 540,810.2 251.7,680', '#22412f');
}

function drawShape(pen: Pen, corners: string, colour: string) {
  pen.fillStyle = colour;
  pen.fill(new Path2D(`M${corners.replaceAll(' ', 'L')}Z`));
}

/** Puts a picture upright onto the plinth. */
function drawPicture(pen: Pen, picture: HTMLCanvasElement) {
  const scale = Math.min(560 / picture.width, 520 / picture.height, 4);
  const [width, height] = [scale * picture.width, scale * picture.height];
  pen.drawImage(picture, 540 - width / 2, 720 - height, width, height);
}

function factsOf({ creator, token, owner, owned, price }: CreationRecord) {
  return [
    ['Creator', ownerName(creator || '?')],
    ['Token', token ? `#${token}` : zezoT('Draft (not onchain yet)')],
    ['Owner', owner ? ownerName(owner) : owned ? zezoT('You') : '—'],
    ['Price', price ? zezoT(`${pts(price)} $KORL`) : zezoT('Not for sale')],
    ['Every resale', zezoT(`${MAKERS_PART}% back to the creator`)],
  ] as const;
}

/** Players get an at sign; the city and unknown wallets don't. */
function ownerName(owner: string) {
  return /[\s…]/.test(owner) ? owner : `@${owner}`;
}

function drawFacts(pen: Pen, facts: ReturnType<typeof factsOf>) {
  drawBox(pen, [90, 930, 900, 300, 24], '#fbf8f2', [2, '#e2d9c6']);
  for (const [row, [label, value]] of facts.entries()) {
    const line = 984 + 54 * row;
    write(pen, zezoT(label).toUpperCase(), fontOf('700 22px'), FAINT, [120, line]);
    const colour = label === 'Price' ? '#b8322f' : INK;
    writeRight(pen, value, fontOf('800 30px'), colour, [960, line], MAX_VALUE_WIDTH);
    if (row === facts.length - 1) continue;
    pen.fillStyle = '#ece5d6';
    pen.fillRect(120, line + 18, 840, 2);
  }
}

type Box = [x: number, y: number, width: number, height: number, corner: number];

function drawBox(pen: Pen, box: Box, fill: string | CanvasGradient, edge?: [width: number, colour: string]) {
  pen.beginPath();
  pen.roundRect(...box);
  pen.fillStyle = fill;
  pen.fill();
  if (!edge) return;
  [pen.lineWidth, pen.strokeStyle] = edge;
  pen.stroke();
}

type Point = [x: number, y: number];

function write(pen: Pen, text: string, font: string, colour: string, [x, y]: Point, most = WIDTH) {
  pen.font = font;
  pen.fillStyle = colour;
  pen.fillText(
    shortened(text, (shorter) => pen.measureText(shorter).width <= most),
    x,
    y,
  );
}

function writeRight(pen: Pen, text: string, font: string, colour: string, place: Point, most?: number) {
  pen.textAlign = 'right';
  write(pen, text, font, colour, place, most);
  pen.textAlign = 'left';
}
