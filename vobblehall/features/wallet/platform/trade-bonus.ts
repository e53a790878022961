import { type TradeRecord, type TradeStep, tradeLadder } from '../../../../records/wallet/trading.ts';
import { rpc } from '../../../core/backend.ts';
import { handle, verified } from '../../../core/player.ts';
import { barOf } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';

/** The cached trading record, with its time and player. */
export const TBN: { d: TradeRecord | null; at: number; who: string | null } = { d: null, at: 0, who: null };

const MAX_AGE_MS = 60_000;

export function tradeBonusBox(box: HTMLElement, compact = false) {
  const player = handle();
  if (TBN.who !== player) Object.assign(TBN, { d: null, at: 0, who: player });
  draw(box, compact);
  if (!verified() || Date.now() - TBN.at < MAX_AGE_MS) return;
  TBN.at = Date.now();
  rpc('empire_trade_me').then(
    (record) => {
      TBN.d = record;
      if (box.isConnected) draw(box, compact);
    },
    () => {},
  );
}

function draw(box: HTMLElement, compact: boolean) {
  const nothing = { week_usd: 0, today_usd: 0, week_coins: 0 };
  const { ladder, week_usd, today_usd, week_coins } = TBN.d ?? {
    ladder: tradeLadder(SETTINGS.chainNetwork),
    ...nothing,
  };
  const traded = `This week $${pts(week_usd)} traded`;
  const earned = TBN.d ? `${traded} · ${pts(week_coins)} coins earned` : traded;
  if (compact) {
    const next = ladder.weekly.find(({ usd }) => week_usd < usd);
    const line = next ? `Next: +${pts(next.coins)} at $${pts(next.usd)}` : 'All weekly bonuses earned 🎉';
    box.replaceChildren(
      el('b', null, '🎁 Trading bonus'),
      el('small', null, earned),
      el('small', null, line),
    );
    if (next) box.append(barOf(week_usd, next.usd));
    return;
  }
  const steps = el('ul', 'cladder');
  steps.append(step(ladder.daily, 'today', today_usd));
  for (const each of ladder.weekly) steps.append(step(each, 'this week', week_usd));
  const head = el('small', null, TBN.d ? earned : 'Link your wallet and trade to earn');
  box.replaceChildren(el('h4', null, '🎁 Trading bonus'), head, steps);
}

function step({ usd, coins }: TradeStep, span: string, traded: number) {
  const item = el('li', traded >= usd ? 'got' : null);
  item.append(
    el('b', null, `+${pts(coins)}`),
    el('small', null, `Trade $${pts(usd)} ${span}`),
    barOf(traded, usd),
  );
  return item;
}
