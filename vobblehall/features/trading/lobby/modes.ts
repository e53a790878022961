import {
  Building2,
  ChartCandlestick,
  Laugh,
  Lightbulb,
  ShieldCheck,
  SquarePlus,
  Target,
  Trophy,
  Zap,
} from 'lucide-static';
import { MAX_CLAN_MEMBERS } from '../../../../records/clans/clan.ts';
import { prizeRules } from '../../../../records/contests/prizes.ts';
import { START } from '../../../../records/trading/desk.ts';
import { get } from '../../../core/backend.ts';
import { TABS, tabOf } from '../../../core/page/tabs.ts';
import { isByEmail } from '../../../core/player.ts';
import { ZEZO } from '../../../map/state.ts';
import { $, el } from '../../../shared/elements.ts';
import { pct, pts } from '../../../shared/format.ts';
import { byPrices, ofPrizes } from '../../../shared/real.ts';
import { isOwn, readRace } from '../../contests/race.ts';
import { bestLine } from '../blitz/record.ts';
import { PACE } from '../blitz/rules.ts';
import { D } from '../desk/account.ts';
import { PICKS } from '../picks.ts';
import { setIf } from '../set-if.ts';
import { ROAD } from './road-state.ts';

interface Mode {
  icon: string;
  title: string;
  text: string;
  /** News for the player. */
  live(): string;
  tag?(): string;
}

/** The player's rank in the weekly race, or 0 if it isn't among the first ten. */
let place = 0;
let topMeme: { ticker: string; price: number } | undefined;

/** The games by section. Each card is only shown if its section exists. */
export const MODES: Record<string, Mode> = {
  city: {
    icon: Building2,
    title: 'Korl Zezo',
    text: 'Turn trading profit into land, shops and towers. Build your empire with your clan.',
    live: () => (ZEZO.me ? `${pts(ZEZO.me.balance)} ¢ · Lv ${ZEZO.me.level} empire` : 'Build your empire'),
    tag: () => 'New',
  },
  play: {
    icon: Target,
    title: 'Predict',
    text: byPrices(
      'Call real Wall Street stocks up or down. Early picks score most.',
      'Call stocks up or down. Early picks score most.',
    ),
    live() {
      if (PICKS.stocks === undefined) return 'Loading…';
      if (!PICKS.stocks) return 'Next round soon';
      return PICKS.open ? `${PICKS.made} of ${PICKS.stocks} picked · open` : 'Picks locked · results Friday';
    },
    tag: () => (PICKS.open && PICKS.made < (PICKS.stocks ?? 0) ? 'Open' : ''),
  },
  desk: {
    icon: ChartCandlestick,
    title: 'Dozi Dure',
    text: `Trade stocks and crypto with ${pts(START)} free points. Shorts, stops, limits.`,
    live: () =>
      D.acct
        ? `${pts(D.acct.value)} pts · ${pct(D.acct.week_pct)} this week`
        : `Start with ${pts(START)} points`,
  },
  blitz: {
    icon: Zap,
    title: 'Duze ve Vodu Doraz',
    text: byPrices(
      `Real charts, ${PACE.first / 1000} seconds per call. How long can your streak go?`,
      `${PACE.first / 1000} seconds per chart. How long can your streak go?`,
    ),
    live: () => bestLine('Set your first score'),
    tag: () => 'New',
  },
  memes: {
    icon: Laugh,
    title: 'Dovi Vezuzuzi',
    text: 'Every gallery meme is a vobble. Buy before it goes viral.',
    live: () =>
      topMeme
        ? `Top meme: ${topMeme.ticker} · ${Number(topMeme.price).toFixed(1)} pts`
        : 'Buy and sell meme shares',
  },
  boards: {
    icon: Trophy,
    title: 'Leaders & prizes',
    text: ofPrizes(
      'Top 3 Oracles and the best clan win AVAX every week.',
      'The race of the week, and who has won it.',
    ),
    live: () => (place ? `You are #${place} this week` : ofPrizes('Weekly AVAX prize pot', 'Weekly race')),
  },
  clans: {
    icon: ShieldCheck,
    title: 'Clan wars',
    text: `Team up with ${MAX_CLAN_MEMBERS - 1} traders.${ofPrizes(` The best clan shares ${prizeRules.clan_bps / 100}% of the pot.`)}`,
    live: () => (ROAD.clan ? 'You are in a clan · fight on' : 'Find a team or found one'),
    tag: () => (isByEmail() ? 'With X' : ''),
  },
  brainstorm: {
    icon: Lightbulb,
    title: 'Ruvadavuzo Vev',
    text: 'Post your chart calls and drawings. Prove you called it.',
    live: () => 'Share a call with the herd',
  },
  create: {
    icon: SquarePlus,
    title: 'Create',
    text: 'Launch an ETF, take a company public or run a fund.',
    live: () => 'ETFs · IPOs · funds · questions',
  },
};

export function homeModes() {
  const open = Object.entries(MODES).filter(([id]) => tabOf(`#${id}`));
  const state = open.map(([id, { live, tag }]) => [id, live(), tag?.()]);
  setIf($('hmodes'), state, () => open.map(([id, mode]) => cardOf(id, mode)));
}

export async function readPlace() {
  const { best } = await readRace();
  place = best.findIndex(isOwn) + 1;
}

export async function homeMx() {
  if (!TABS.has('memes')) return;
  const dearest = 'select=ticker,price,likes,holders&order=price.desc&limit=1';
  [topMeme] = await get<(typeof topMeme)[]>(`mx_market?${dearest}`);
}

function cardOf(id: string, { icon, title, text, live, tag }: Mode) {
  const card = el('a', 'cq mode');
  card.href = `#${id}`;
  const picture = el('span', 'qi gi');
  picture.innerHTML = icon;
  const name = el('b', null, title);
  const mark = tag?.();
  if (mark) name.append(' ', el('i', mark === 'Open' ? 'lbtag hot' : 'lbtag', mark));
  card.append(picture, name, el('small', null, text), el('em', null, `${live()}\u00a0›`));
  return card;
}
