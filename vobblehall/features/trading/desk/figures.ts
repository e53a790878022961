/*
 * Builds the four tiles with the player's cash, portfolio value and results, using the starting
 * values when there is no account. Each tile's last text is kept at module level, because tiles
 * are built anew on every call and could not otherwise tell whether their number rose or fell.
 */
import { POINTS_PER_PERCENT, START, TRADING } from '../../../../records/trading/desk.ts';
import { el } from '../../../shared/elements.ts';
import { pct, pts, sgn } from '../../../shared/format.ts';
import { isRunning } from '../../contests/race.ts';
import { signed } from '../points.ts';
import { D, isDeskKnown } from './account.ts';

/** The last values by label. Changed ones flash. */
const lastValues = new Map<string, string>();

export function figures() {
  const { cash, value, week_pct, total_pct } = D.acct ?? {
    cash: START,
    value: START,
    week_pct: 0,
    total_pct: 0,
  };
  return [
    stat('cash', pts(cash), 'cash (points)'),
    stat('val', pts(value), 'portfolio value'),
    stat('wk', pct(week_pct), weekNote(week_pct), sgn(week_pct)),
    stat('tot', pct(total_pct), 'all-time', sgn(total_pct)),
  ];
}

/** The week's points for the race. Nothing counts from Friday's bell until Monday. */
export function weekNote(week_pct: number, now?: Date) {
  if (!isRunning(now)) return 'this week';
  // Rounds to whole points before and after taking the share. A losing week gives 0, not a
  // deduction.
  const score = Math.min(
    TRADING.most,
    Math.max(0, Math.round(TRADING.share * Math.round(POINTS_PER_PERCENT * week_pct))),
  );
  return `this week · ${signed(score)} pts in the race`;
}

function stat(key: string, text: string, label: string, classes = '') {
  const tile = el('p');
  tile.append(el('b', classes, isDeskKnown() ? text : '…'), el('small', null, label));
  // Returns before storing anything, so the first real value has no predecessor and doesn't flash.
  if (!isDeskKnown()) return tile;
  const before = lastValues.get(key);
  lastValues.set(key, text);
  if (before && before !== text) tile.className = numberOf(text) >= numberOf(before) ? 'rose' : 'fell';
  return tile;
}

/**
 * Keeps digits, dots and minus signs only: "1,250" becomes 1250.
 */
function numberOf(text: string) {
  return Number(text.replace(/[^\d.-]/g, ''));
}
