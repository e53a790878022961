import { START } from '../../../../records/trading/desk.ts';
import { toast } from '../../../core/message.ts';
import { handle } from '../../../core/player.ts';
import { counted, pct, pts } from '../../../shared/format.ts';
import { fileOf, gameAddress, postAddress, save, shortenUrl } from '../../../shared/sharing.ts';
import { D, readDesk } from '../desk/account.ts';
import { dRankOf } from '../desk/ranks.ts';
import { shareWeek } from '../lobby/road.ts';
import { PICKS } from '../picks.ts';
import * as picture from './picture.ts';

const { COLOURS, WIDTH, HEIGHT, write } = picture;
const BRIGHT = '#ff5d5e';

/** The browser has to save the picture before X opens, or the player couldn't attach it there. */
const DOWNLOAD_MS = 400;

/** Adds "Share my week", which creates a picture for a post. */
export function install() {
  shareWeek.after('week card', shareMyWeek);
}

async function shareMyWeek() {
  const name = handle();
  if (!name) return;
  await readDesk();
  const { value = START, week_pct = 0 } = D.acct ?? {};
  const rank = dRankOf(value).name;
  const canvas = await picture.paint((pen) => drawWeek(pen, { name, rank, value, week_pct }));
  const file = await fileOf(canvas, 'korlan-my-week.png');
  if (!file) return;
  const post = `My week on the KORLAN Vobblehall: ${rank}, ${pct(week_pct)} this week 🐂\nFree to play${SETTINGS.avaxPrizes ? ', AVAX prizes every Saturday' : ''}.`;
  const address = gameAddress();
  if (navigator.canShare?.({ files: [file] })) {
    const sharing = navigator.share({ files: [file], text: `${post}\n${address}` });
    // If the player closes the dialog, they have changed their mind. Browsers refuse to open it too long after a press.
    const isOver = await sharing.then(
      () => true,
      ({ name }) => name !== 'NotAllowedError',
    );
    if (isOver) return;
  }
  save(file);
  toast('Image saved. Add it to your post on X!');
  setTimeout(() => window.open(postAddress(post, address), '_blank', 'noopener'), DOWNLOAD_MS);
}

interface Week {
  name: string;
  rank: string;
  value: number;
  week_pct: number;
}

function drawWeek(pen: picture.Pen, { name, rank, value, week_pct }: Week) {
  const ground = pen.createLinearGradient(0, 0, WIDTH, HEIGHT);
  ground.addColorStop(0, '#2a0709');
  ground.addColorStop(1, '#120305');
  pen.fillStyle = ground;
  pen.fillRect(0, 0, WIDTH, HEIGHT);
  picture.drawStripes(pen, 70, 0.07);
  picture.drawGlow(pen, { x: 980, y: 120, from: 10, to: 420, opacity: 0.45 });
  picture.writeBrand(pen, BRIGHT);
  write(pen, 'VOBBLEHALL · MY WEEK', 'body 700 22', COLOURS.muted, { x: 60, y: 140 });
  // Leaves space for the coin beside the name.
  write(pen, name, 'display 800 64', COLOURS.light, { x: 60, y: 235, most: 850 });
  write(pen, rank, 'body 700 30', '#f5c542', { x: 60, y: 290 });
  const boxes = [
    ['PORTFOLIO', `${pts(value)} pts`, COLOURS.light],
    ['THIS WEEK', pct(week_pct), week_pct >= 0 ? '#3ecf8e' : BRIGHT],
    ['PREDICTIONS', PICKS.made ? counted(PICKS.made, 'pick') : '–', COLOURS.light],
  ] as const;
  for (const [index, [label, value, colour]] of boxes.entries()) {
    const x = 60 + 370 * index;
    const box = { x, y: 345, width: 340, height: 150, corner: 22 };
    picture.drawBox(pen, box, 'rgb(42 12 16 / 0.92)', 'rgb(232 65 66 / 0.55)');
    write(pen, label, 'body 700 20', COLOURS.muted, { x: x + 28, y: 393 });
    write(pen, value, 'display 800 40', colour, { x: x + 28, y: 457, most: 284 });
  }
  const slogan = `Free to play${SETTINGS.avaxPrizes ? ' · top 3 + best clan win AVAX every week' : ''}`;
  write(pen, slogan, 'body 700 24', '#e8b9b8', { x: 60, y: 580 });
  write(pen, shortenUrl(gameAddress()), 'display 800 26', BRIGHT, { x: 60, y: 625, most: 1080 });
  picture.drawCoin(pen, 930, 40, 220);
}
