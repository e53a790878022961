/*
 * Shows how a clan is doing in the weekly battle: a row per member, the scoring rule, and below
 * them past weeks and news. Scores arrive ready-made in the member rows, and nothing here computes
 * them. The current scores are drawn at once, while the wallet offer and the history load on their
 * own and are added when they arrive.
 */
import {
  battlePays,
  type ClanMember,
  type ClanRow,
  MIN_INVESTED,
} from '../../../../../records/clans/clan.ts';
import { WEEK } from '../../../../../records/time.ts';
import { startOfWeek } from '../../../../../records/week.ts';
import { get, rpc } from '../../../../core/backend.ts';
import { KORLB } from '../../../../core/badges/badges.ts';
import { marketOpen } from '../../../../core/page/market-clock.ts';
import { ZEZO } from '../../../../map/state.ts';
import { coins } from '../../../../panel/coins.ts';
import { openInCity } from '../../../../panel/in-the-city.ts';
import { v3Box, v3Btn } from '../../../../panel/kit.ts';
import { cityNow } from '../../../../shared/city-clock.ts';
import { el } from '../../../../shared/elements.ts';
import { ago, counted, fmtDay, fmtOwnWhen, pct, pts } from '../../../../shared/format.ts';
import { linkHere } from '../../../wallet/linking.ts';
import { clWeekLeft } from '../strip.ts';
import { personRow } from './rows.ts';

export function clBattle(body: HTMLElement, { id }: ClanRow, members: ClanMember[], me?: ClanMember) {
  const box = v3Box(body, 'Battle this week');
  if (!members.length) box.append(el('p', 'cnone', 'No members yet.'));
  const list = el('div', 'clrows');
  list.append(...members.map(scoreRow));
  const rule = `Score per member: return since the start of the week (or since joining) × ${battlePays.percent}, plus ${battlePays.tradingDay} per trading day and ${battlePays.prediction} per prediction (max ${battlePays.mostPredictions}).`;
  const least = `Less than ${coins(MIN_INVESTED)} in stocks counts as that much.`;
  box.append(list, el('small', null, `${rule} ${least}`));
  // The caller passes me for a player who belongs in this list. Without it, the box has no offers
  // to trade or link a wallet.
  if (me) {
    offerTrading(box);
    void offerLink(box);
  }
  void showPast(body, id);
}

/** Trades between two battles don't count. While New York's exchange is closed, only crypto can be traded. */
function offerTrading(box: HTMLElement) {
  // During a battle this returns early with the button, which leads to crypto while the exchange
  // is closed. Between battles, the text about the next one takes its place.
  if (!clWeekLeft().isOver)
    return v3Btn(box, 'Trade for your clan', () => openInCity(marketOpen() ? 'nasdaq' : 'nasdaq:crypto'));
  // The start of the current city week plus one week is the start of the next.
  const next = new Date(startOfWeek(new Date(cityNow())).getTime() + WEEK).toISOString();
  box.append(el('p', null, `The next battle begins ${fmtOwnWhen(next)}.`));
}

/** Members without a wallet for prizes get no share of the clan's prize. */
async function offerLink(box: HTMLElement) {
  // The cheap checks come first, so the server is asked only if they leave the question open. A
  // failed request counts as having a wallet, which hides the offer.
  if (!SETTINGS.avaxPrizes || ZEZO.me?.wallet || (await rpc('my_wallet').catch(() => true))) return;
  const link = async (button: HTMLButtonElement) => {
    await linkHere(button);
    // The button stays if the player gave up on linking, so that they can try again.
    if (ZEZO.me?.wallet) button.remove();
  };
  v3Btn(box, '🔗 Link a wallet to win AVAX', link, 'ghost');
}

function scoreRow({ handle, role, ret_pct, trade_days, preds, score }: ClanMember) {
  const days = counted(trade_days, 'trading day');
  const line = `${pct(ret_pct, 1)} return · ${days} · ${counted(preds, 'prediction')}`;
  const row = personRow(handle, line, role);
  // A score of exactly 0 is styled as a gain.
  row.append(el('em', score >= 0 ? 'up' : 'dn', pts(score)));
  return row;
}

interface Week {
  week_start: string;
  score: number;
  rank: number;
}

interface News {
  created_at: string;
  text: string;
}

/**
 * Loads both lists together and adds a box for each one that has rows. If either request fails,
 * both count as empty, so the page shows neither box and no error.
 */
async function showPast(body: HTMLElement, id: number) {
  const [weeks, news] = await Promise.all([
    get<Week[]>(`clan_weeks?select=week_start,score,rank&clan_id=eq.${id}&order=week_start.desc&limit=6`),
    get<News[]>(`clan_log?select=created_at,text&clan_id=eq.${id}&order=id.desc&limit=8`),
  ]).catch(() => [[], []]);
  if (weeks.length) {
    const list = el('div', 'clist');
    list.append(...weeks.map(weekRow));
    v3Box(body, 'Past weeks').append(list);
  }
  if (news.length) {
    const lines = news.map(({ created_at, text }) => el('p', null, `${ago(created_at)} · ${text}`));
    v3Box(body, 'Clan news').append(...lines);
  }
}

function weekRow({ week_start, score, rank }: Week) {
  const row = el('div', 'clweek');
  const mark = el('i', null, `#${rank}`);
  // The medal replaces the number. Rank 2 with 12 points gets one, but rank 2 with 0 points keeps
  // "#2".
  if (rank <= 3 && score > 0) mark.innerHTML = KORLB.medal(rank, 20);
  row.append(mark, el('b', null, `Week of ${fmtDay(week_start)}`), el('em', null, `${pts(score)} pts`));
  return row;
}
