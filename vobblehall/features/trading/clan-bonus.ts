/*
 * Adds the weekly clan bonus to the clan screen, with its terms, the player's profit and the
 * amount. The answer comes from BONUS, and its state decides whether the box ends with a claim
 * button, a way to the desk, an explanation or nothing more. A paid claim reads that answer again.
 */
import type { ClanBonus } from '../../../records/trading/clan-bonus.ts';
import { clanBonusRules } from '../../../records/trading/clan-bonus.ts';
import { rpc } from '../../core/backend.ts';
import { go } from '../../core/page/tabs.ts';
import { CERR } from '../../map/sync/action-errors.ts';
import { zezoAct } from '../../map/sync/actions.ts';
import { cachedAnswer } from '../../panel/answers.ts';
import { coins } from '../../panel/coins.ts';
import { v3Box, v3Btn } from '../../panel/kit.ts';
import { kv } from '../../panel/label-row.ts';
import { el } from '../../shared/elements.ts';
import { pts } from '../../shared/format.ts';
import { clanScreen } from '../clans/clan.ts';
import { signed } from './points.ts';

const BONUS = cachedAnswer('clan', () => rpc('empire_bonus_info'), { fresh: 20_000 });

/** Adds a box to the clan screen: the clan's bonus on the player's week at the trading desk. */
export function install() {
  CERR.no_bonus = 'There is no bonus yet: your week at the Dozi Dure has to be in profit.';
  CERR.bonus_later = 'The bonus begins after a week of play.';
  clanScreen.after('weekly clan bonus', (body, { clan }) => {
    // Players without a clan cause no request, and there is no box as long as there is no answer.
    const bonus = clan && BONUS.now();
    if (bonus) showBonus(body, bonus);
  });
}

function showBonus(body: HTMLElement, { profit, pct, amount, claimed, counts }: ClanBonus) {
  const box = v3Box(body, `Weekly clan bonus · ${pct}%`);
  const text = `${clanBonusRules.perWinner}% for each clan member in profit this week plus your HQ level, max ${clanBonusRules.most}%, paid in coins on your profit at the Dozi Dure. Open positions count. Claim it once per week, before Monday.`;
  box.append(el('p', null, text));
  kv(box, 'Your profit this week', `${signed(profit)} pts`);
  kv(box, 'Bonus now', claimed ? `Claimed (${coins(amount)})` : coins(amount), 'gold');
  // The order of these checks matters: a claimed bonus offers nothing more, a week that doesn't
  // count yet gets the reason, and only an amount of at least 1 can be claimed.
  if (claimed) return;
  if (!counts) {
    box.append(el('small', null, CERR.bonus_later));
    return;
  }
  if (amount < 1) {
    v3Btn(box, 'Trade at the Dozi Dure', () => go('desk'), 'ghost');
    return;
  }
  v3Btn(
    box,
    'Claim bonus',
    async (button) => {
      const paid = await zezoAct(
        'empire_bonus_claim',
        {},
        (bonus) => `🤝 +${pts(bonus.amount)} clan bonus (${bonus.pct}%)`,
        button,
      );
      // The answer at hand still says that the bonus is unclaimed. After a failed claim it stays
      // as it is.
      if (paid) void BONUS.read();
    },
    'coin',
  );
}
