import { START } from '../../../../records/trading/desk.ts';
import { avaEl, botTag } from '../../../core/identity/avatar.ts';
import { isBot } from '../../../core/identity/traders.ts';
import { whenCalled } from '../../../core/parts.ts';
import { linkOut, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { card } from '../cards/trader-card.ts';
import { dRankOf } from '../desk/ranks.ts';
import { ownBio } from './bio.ts';
import { results, tradingStats } from './figures.ts';
import type { TraderProfile } from './reading.ts';
import { recentActivity } from './recent.ts';

const perfChart = whenCalled(() => import('../desk/performance/performance.ts'), 'perfChart');

const ROBOT =
  ' AI trader. Plays on the Vobblehall while the platform is new, so there is always someone to battle. Leaves once enough traders have joined.';

export function aboutTrader(trader: TraderProfile) {
  const panel = el('section', 'cbox');
  panel.append(head(trader));
  if (trader.account?.bio) {
    const words = el('p', 'pwords', trader.account.bio);
    words.translate = false;
    words.dataset.noicon = '';
    panel.append(words);
  }
  panel.append(...ownBio(trader), results(trader));
  if (isBot(trader.handle)) {
    const note = el('p', 'soft', ROBOT);
    note.prepend(botTag());
    panel.append(note);
  }
  panel.append(buttons(trader), ...tradingStats(trader), ...performance(trader), ...recentActivity(trader));
  return panel;
}

function performance({ handle, desk }: TraderProfile) {
  const chart = el('div');
  perfChart(chart, handle.toLowerCase(), desk?.value);
  return [el('h4', 'cqh', 'Performance'), chart];
}

function head({ handle, account, clan, desk }: TraderProfile) {
  const header = el('header', 'tdwho');
  const name = el('h3', null, handle);
  name.translate = false;
  if (account?.on_x) name.append(el('span', 'vchk', ' ✓'));
  if (clan) {
    const chip = el('a', 'pclan', `$${clan.tag}`);
    chip.title = 'Clan';
    chip.href = `#clans?clan=${clan.clan_id}`;
    name.append(chip);
  }
  const words = el('div');
  words.append(
    name,
    el('p', 'gold', dRankOf(desk?.value ?? START).name),
    el('small', null, since(handle, account)),
  );
  header.append(avaEl(handle, account?.avatar_url, 'ava pava'), words);
  return header;
}

function since(handle: string, account: TraderProfile['account']) {
  if (!account) return isBot(handle) ? 'AI trader' : 'Guest trader';
  const date = new Date(account.created_at).toLocaleDateString('en-GB', { month: 'short', year: 'numeric' });
  return `${account.on_x ? 'Verified with X' : 'Plays with an email account'} · since ${date}`;
}

function buttons({ handle, account, board, desk, badges }: TraderProfile) {
  const row = el('div', 'crow');
  const { points, medals } = board;
  const trader = { handle, points, medals, desk, badges: badges.size, onX: Boolean(account?.on_x) };
  v3Btn(row, 'Share card', () => card(trader));
  // An account with e-mail may have the name of someone else on X.
  if (!isBot(handle) && account?.on_x !== false)
    linkOut(row, 'Open on X', SETTINGS.xProfiles + handle.slice(1));
  return row;
}
