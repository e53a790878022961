import type { WallStreet } from '../../../records/money/wall-street.ts';
import { avaEl } from '../../core/identity/avatar.ts';
import { v3Box } from '../../panel/kit.ts';
import { kv } from '../../panel/label-row.ts';
import { el } from '../../shared/elements.ts';
import { pts } from '../../shared/format.ts';
import { wsRender } from './wall-street.ts';
import { WS } from './wall-street-news.ts';

/** In the player's time zone. */
const start = new Intl.DateTimeFormat('en-GB', { weekday: 'short', hour: '2-digit', minute: '2-digit' });

export function install() {
  wsRender.after('this week', (body) => {
    if (!WS.d) return;
    const { market, happy, burn_champ, cotw, burners } = WS.d;
    const box = v3Box(body, '🏆 This week');
    if (market) kv(box, 'Market today', `${market.label} · rent ×${market.mult.toFixed(2)}`);
    kv(
      box,
      'Happy hour',
      happy.active ? `Now! ×${happy.mult}` : `Next: ${start.format(new Date(happy.next))}`,
    );
    if (burn_champ) kv(box, 'Top burner last week', `${burn_champ.handle} 🔥`);
    if (cotw) kv(box, 'Zezo of the Week', `${cotw.handle} ❤️`);
    if (burners.length) showBurners(box, burners);
  });
}

function showBurners(box: HTMLElement, burners: WallStreet['burners']) {
  const list = el('ol', 'clist');
  for (const [index, { handle, korl }] of burners.entries()) {
    const row = el('li');
    row.append(
      el('i', null, `${index + 1}.`),
      avaEl(handle),
      el('b', null, handle),
      el('em', null, `${pts(korl)} $KORL`),
    );
    list.append(row);
  }
  box.append(el('h4', null, '🔥 Burn leaderboard'), list);
}
