import type { ClosedTrade } from '../../../../records/trading/trader.ts';
import { get } from '../../../core/backend.ts';
import { plink } from '../../../core/identity/profile.ts';
import { lab } from '../../../core/page/prices.ts';
import { runWhileOpen } from '../../../core/page/tabs.ts';
import { choiceOf } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { pct, sgn } from '../../../shared/format.ts';
import { signed } from '../points.ts';
import { addPanel, boardRow } from './panel.ts';

const lists = {
  gain: {
    name: 'Gains',
    empty: 'No winning trades closed this week yet.',
    note: 'Best closed trades this week (Dozi Dure and Dovi Vezuzuzi, 1,000+ points).',
  },
  loss: {
    name: 'Losses',
    empty: 'Nobody bought the top this week. Yet.',
    note: 'The biggest loss of the week earns eternal glory and the Bought the Top badge.',
  },
};

type Kind = keyof typeof lists;

const GL = { k: 'gain' as Kind, rows: [] as ClosedTrade[] };

export function install() {
  const box = addPanel('Gain & Loss', 'of the week', 'gllist');
  runWhileOpen('boards', 120, async () => {
    GL.rows = await get<ClosedTrade[]>('desk_gain_loss?select=*').catch(() => GL.rows);
    show(box);
  });
}

function show(box: HTMLElement) {
  const names = (Object.keys(lists) as Kind[]).map((kind) => [kind, lists[kind].name] as const);
  const tabs = choiceOf('Gain & Loss', names, GL.k, (kind) => {
    GL.k = kind;
    show(box);
  });
  const rows = GL.rows.filter(({ kind }) => kind === GL.k).sort((one, other) => one.rk - other.rk);
  const list = el('ol', 'clist');
  list.append(...rows.map(rowOf));
  const { empty, note } = lists[GL.k];
  box.replaceChildren(tabs, rows.length ? list : el('p', 'cnone', empty), el('small', null, note));
}

function rowOf({ rk, handle, src, asset, pnl_pct, pnl }: ClosedTrade) {
  const result = el('em', sgn(pnl_pct), pct(pnl_pct, 1));
  result.append(el('small', null, signed(pnl)));
  const name = el('span');
  name.append(plink(handle), ` · ${src === 'desk' ? lab(asset) : asset}`);
  return boardRow(String(rk), name, result);
}
