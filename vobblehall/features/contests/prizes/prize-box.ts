import { MAX_CLAN_MEMBERS } from '../../../../records/clans/clan.ts';
import {
  CLAIM_DAYS,
  type OwnPrize,
  type PrizeRace,
  type PrizeRules,
  type PrizeWeek,
  prizeRules,
} from '../../../../records/contests/prizes.ts';
import { CLAIMS_FROM } from '../../../../records/week.ts';
import { get, rpc } from '../../../core/backend.ts';
import { plink } from '../../../core/identity/profile.ts';
import { prizes } from '../../../core/page/page-calls.ts';
import { pricesChanged } from '../../../core/page/prices.ts';
import { handle, verified } from '../../../core/player.ts';
import { explained } from '../../../panel/explained.ts';
import { linkOut, v3Btn } from '../../../panel/kit.ts';
import { $, el } from '../../../shared/elements.ts';
import { dur, fmtDay } from '../../../shared/format.ts';
import { requestOrder } from '../../../shared/request-order.ts';
import { nextWinners, ownConditions } from './chances.ts';
import { claimButton } from './claim.ts';
import { type Pot, pzBoth, pzPot } from './pot.ts';
import { pzSatLeft } from './prize-bar.ts';

interface Read {
  rules: PrizeRules;
  weeks: PrizeWeek[];
  pot: Pot | null;
  wallet: string | null;
  mine: OwnPrize[];
  race: PrizeRace;
}

const newRequest = requestOrder();

export function install() {
  prizes.after('prize box', show);
  pricesChanged.after('prize box', () => {
    if (!$('prizebox')?.hasChildNodes()) show();
  });
}

async function show() {
  const box = $('prizebox');
  if (!box) return;
  const { isLatest } = newRequest();
  const parts = await read().catch(() => null);
  if (!isLatest()) return;
  const content = el('div');
  if (parts) fill(content, parts);
  else {
    content.append(el('p', 'cnone', "Prizes can't be loaded right now."));
    v3Btn(content, 'Try again', show, 'ghost');
  }
  box.replaceChildren(...content.childNodes);
}

async function read(): Promise<Read> {
  const own = verified();
  const [rules, weeks, pot, wallet, ownPrizes, race] = await Promise.all([
    get<PrizeRules[]>('prize_rules?select=*'),
    get<PrizeWeek[]>('prize_weeks?select=*&order=week_start.desc&limit=6'),
    pzPot(),
    own ? rpc('my_wallet') : null,
    own ? rpc('my_prizes') : [],
    rpc('prize_race'),
  ]);
  return { rules: rules[0] ?? prizeRules, weeks, pot, wallet, mine: ownPrizes, race };
}

function fill(box: HTMLElement, parts: Read) {
  const { rules, pot, wallet, race } = parts;
  // Earlier prizes can still be claimed after prizes have been turned off.
  if (!SETTINGS.avaxPrizes) return box.append(figures(null), winners(parts));
  box.append(figures(pot), shares(rules, pot), steps(rules));
  box.append(ownConditions(rules, wallet, race), winners(parts), nextWinners(race));
  explained(
    box,
    'prizes',
    `The prize pot is filled by 0.30% of every trade on the rampway. Every Monday last week's fees become the new pot. After Friday's closing bell the top 3 of the weekly Korl Zezo wealth race win. Winners claim their AVAX from Saturday ${CLAIMS_FROM}:00 (Amsterdam), for ${CLAIM_DAYS} days.` +
      (rules.clan_bps
        ? ` The clan prize is split equally over its members (max ${MAX_CLAN_MEMBERS}, those who scored most for it); who joins on Friday shares from the next week on.`
        : '') +
      ' Prizes nobody can win or claim stay in the vault for later weeks. Only X accounts with a linked wallet can win; AI traders never win. Your wallet stays private: winners are stored on-chain as a secret code, and only your own linked wallet can claim your prize. Free to play: you never need to buy anything to win.',
  );
}

function figures(pot: Pot | null) {
  const row = el('div', 'bfigures');
  const add = (value: string, text: string) => {
    const figure = el('p');
    figure.append(el('b', null, value), el('small', null, text));
    row.append(figure);
  };
  if (pot)
    add(
      `${pot.opened ? '' : '≈ '}${pzBoth(pot.wei)}`,
      pot.opened ? "this week's prize pot" : 'prize pot (locks on Monday)',
    );
  else add('Coming soon', 'weekly AVAX prizes from the rampway fees');
  if (SETTINGS.avaxPrizes) add(dur(pzSatLeft()), `to the next prize day (Sat ${CLAIMS_FROM}:00)`);
  return row;
}

function shares({ first_bps, second_bps, third_bps, clan_bps }: PrizeRules, pot: Pot | null) {
  const row = el('div', 'bshares');
  for (const [name, bps] of [
    ['1st empire', first_bps],
    ['2nd empire', second_bps],
    ['3rd empire', third_bps],
    ['Best clan', clan_bps],
  ] as const) {
    if (!bps) continue;
    const cell = el('p');
    const more = name === 'Best clan' ? ` · split over max ${MAX_CLAN_MEMBERS} members` : '';
    cell.append(el('b', null, `${bps / 100}%`), el('span', null, `${name}${more}`));
    if (pot) cell.append(el('small', null, `≈ ${pzBoth((pot.wei * BigInt(bps)) / 10_000n)}`));
    row.append(cell);
  }
  return row;
}

function steps({ clan_bps }: PrizeRules) {
  const list = el('ol', 'bsteps');
  for (const [date, event] of [
    ['Fees fill the vault', '0.30% of every rampway trade'],
    ['Monday', 'the pot locks for the week'],
    ['Friday close', clan_bps ? 'top 3 empires + best clan win' : 'the top 3 empires win'],
    [`Saturday ${CLAIMS_FROM}:00`, 'winners claim their AVAX'],
  ]) {
    const step = el('li');
    step.append(el('b', null, date), el('small', null, event));
    list.append(step);
  }
  return list;
}

/**
 * The last winners, and all prizes that the player can still claim. Leaves out weeks that were paid on another chain.
 */
function winners({ weeks, mine }: Read) {
  const part = el('div', 'bwinners');
  const own = handle()?.toLowerCase();
  const paid = weeks.filter(
    ({ status, chain, winners }) => status === 'settled' && chain === SETTINGS.chainId && winners.length,
  );
  paid.forEach((week, index) => {
    const visible = week.winners.filter((winner) => !index || winner.handle.toLowerCase() === own);
    if (!visible.length) return;
    part.append(el('h4', null, `Winners · week of ${fmtDay(week.week_start)}`));
    for (const winner of visible) {
      const row = el('div', 'bwinner');
      const name = el('p');
      name.append(plink(winner.handle), el('small', null, winner.role));
      const amount = pzBoth(BigInt(winner.amount_wei));
      row.append(name, el('b', null, amount));
      part.append(row);
      const prize = mine.find(({ chain_week }) => Number(chain_week) === Number(week.chain_week));
      if (winner.handle.toLowerCase() !== own || !prize || !SETTINGS.prizeVault) continue;
      row.classList.add('me');
      claimButton(row, prize, amount);
    }
    if (!index && week.settle_tx)
      linkOut(part, 'View the payout on the explorer', `${SETTINGS.chainExplorer}/tx/${week.settle_tx}`);
  });
  return part;
}
