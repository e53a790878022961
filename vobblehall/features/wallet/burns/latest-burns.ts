import type { BurnRow } from '../../../../records/wallet/burns.ts';
import { get } from '../../../core/backend.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Box } from '../../../panel/kit.ts';
import { kv } from '../../../panel/label-row.ts';
import { refreshScreen } from '../../../panel/screens.ts';
import { el } from '../../../shared/elements.ts';
import { ago, pts } from '../../../shared/format.ts';

/** The last answer. Set `at` to 0 to reload it. */
export const BURNS: { rows?: BurnRow[] | undefined; at: number } = { at: 0 };

const MAX_AGE_MS = 20_000;
const MAX_SHOWN = 12;

export function showBurns(body: HTMLElement) {
  if (Date.now() - BURNS.at > MAX_AGE_MS) read();
  const box = v3Box(body, 'Latest burns');
  const { rows } = BURNS;
  if (!rows?.length) box.append(el('small', null, rows ? 'No burns yet. Be the first!' : 'Loading…'));
  for (const { handle, at, korl, coins: bought, gems } of rows?.slice(0, MAX_SHOWN) ?? [])
    kv(box, `${handle} · ${ago(at)}`, `🔥 ${pts(korl)} → ${gems ? `${pts(gems)} gems` : coins(bought)}`);
}

async function read() {
  BURNS.at = Date.now();
  BURNS.rows = await get<BurnRow[]>('empire_burn_feed?select=*').catch(() => BURNS.rows);
  refreshScreen('shop');
}
