import { START } from '../../../../records/trading/desk.ts';
import { zezoT } from '../../../core/language/language.ts';
import { pct, pts } from '../../../shared/format.ts';
import { gameAddress, shortenUrl } from '../../../shared/sharing.ts';
import { dRankOf } from '../desk/ranks.ts';
import { showCard } from './card-window.ts';
import * as picture from './picture.ts';

const { COLOURS, WIDTH, HEIGHT, write } = picture;

export interface Trader {
  handle: string;
  points: number;
  medals: number;
  /** Null for players who never traded. */
  desk: { value: number; total_pct: number } | null;
  badges: number;
  onX: boolean;
}

export function card(trader: Trader) {
  const { handle, points, desk } = trader;
  const name = handle.slice(1);
  const postedDesk = desk ? ` and ${pct(desk.total_pct, 1)} on the Dozi Dure` : '';
  const post = `My $KORL Vobblehall card: ${rankOf(trader)} with ${pts(points)} Oracle points${postedDesk}. Think you can beat me?\n\n${gameAddress()}?u=${name}`;
  return showCard({
    title: 'Your trader card',
    file: `korl-trader-${name}.png`,
    post,
    draw: (pen) => drawTrader(pen, trader),
  });
}

function rankOf({ desk }: Trader) {
  return dRankOf(desk?.value ?? START).name;
}

function drawTrader(pen: picture.Pen, trader: Trader) {
  const { handle, points, medals, desk, badges, onX } = trader;
  pen.fillStyle = COLOURS.ground;
  pen.fillRect(0, 0, WIDTH, HEIGHT);
  picture.drawStripes(pen, 60, 0.09);
  picture.drawGlow(pen, { x: 936, y: 202.5, from: 0, to: 600, opacity: 0.35 });
  picture.writeBrand(pen, COLOURS.red);
  write(pen, 'VOBBLEHALL · TRADER CARD', 'body 700 22', COLOURS.muted, { x: 60, y: 130 });
  pen.shadowColor = COLOURS.red;
  pen.shadowBlur = 60;
  picture.drawCoin(pen, 840, 70, 300);
  pen.shadowBlur = 0;

  const wide = write(pen, handle, 'display 800 76', COLOURS.light, { x: 60, y: 250, most: 720 });
  if (onX) drawCheck(pen, 60 + wide + 34);
  drawRank(pen, zezoT(rankOf(trader)).toUpperCase());

  const result = desk && (desk.total_pct < 0 ? COLOURS.loss : COLOURS.gain);
  const boxes = [
    [pts(points), 'ORACLE POINTS'],
    [desk ? pct(desk.total_pct, 1) : '0.0%', 'DOZI DURE', result],
    [String(medals), 'MEDALS'],
    [String(badges), 'BADGES'],
  ] as const;
  for (const [index, [value, label, colour]] of boxes.entries()) {
    const x = 60 + 275 * index;
    const box = { x, y: 390, width: 255, height: 150, corner: 20 };
    picture.drawBox(pen, box, 'rgb(255 255 255 / 0.06)', 'rgb(232 65 66 / 0.5)');
    write(pen, value, 'display 800 48', colour ?? COLOURS.light, { x: x + 24, y: 470, most: 207 });
    write(pen, label, 'body 700 18', COLOURS.muted, { x: x + 24, y: 508 });
  }

  pen.fillStyle = COLOURS.red;
  pen.fillRect(0, HEIGHT - 64, WIDTH, 64);
  const address = shortenUrl(gameAddress()).toUpperCase();
  write(pen, address, 'display 800 22', '#fff', { x: 60, y: 653, most: 680 });
  pen.textAlign = 'right';
  write(pen, 'Free community game · not financial advice', 'body 600 18', '#fff', { x: 1140, y: 651 });
}

/** Marks names that X has confirmed. */
function drawCheck(pen: picture.Pen, x: number) {
  pen.beginPath();
  pen.arc(x, 224, 22, 0, 2 * Math.PI);
  pen.fillStyle = '#1d9bf0';
  pen.fill();
  pen.textAlign = 'center';
  write(pen, '✓', 'body 800 26', '#fff', { x, y: 234 });
  pen.textAlign = 'left';
}

function drawRank(pen: picture.Pen, rank: string) {
  // Measures the text first, as the box has to be drawn below it.
  const width = write(pen, rank, 'display 800 24', 'transparent', { x: 80, y: 313 });
  picture.drawBox(pen, { x: 60, y: 280, width: width + 40, height: 48, corner: 24 }, COLOURS.red);
  write(pen, rank, 'display 800 24', '#fff', { x: 80, y: 313 });
}
