import '../../../page/look/travel.css';
import type { KorlPerk, KorlPerks } from '../../../records/village/boosts.ts';
import { rpc } from '../../core/backend.ts';
import { verified } from '../../core/player.ts';
import { cErr } from '../../map/sync/action-errors.ts';
import { answerFor } from '../../panel/answers.ts';
import { v3Box, v3Btn, v3Head } from '../../panel/kit.ts';
import { showScreen } from '../../panel/screens.ts';
import { el } from '../../shared/elements.ts';
import { fmtShort, pts } from '../../shared/format.ts';
import { askToJoin } from '../land/join.ts';
import { korlPay } from './payments/korl-pay.ts';
import { paidFor } from './payments/paid-for.ts';

const PERKS = answerFor('korlshop', () => rpc('empire_korl_perks_me'), { withCity: true });

export function install() {
  paidFor.after('boosts', PERKS.changed);
}

/** What $KORL buys for the farm. */
export function screen(body: HTMLElement) {
  v3Head(body, '⚡ Boosts', 'Half of the $KORL is burned, half goes to the treasury');
  if (!verified()) return askToJoin(body, 'Boosts make a farm faster. Sign in to get one.');
  const part = el('div');
  body.append(part);
  PERKS.show(part, (answer) => showFarm(part, answer));
}

function showFarm(part: HTMLElement, { perks, active }: KorlPerks) {
  const box = v3Box(part, '🐔 Farm', 'cfly');
  const hasFarm = !perks.some(({ refusal }) => refusal === 'need_vhome');
  if (!hasFarm) {
    box.append(el('p', null, 'A farm belongs to every Village home. These make it faster.'));
    v3Btn(box, '🏡 See the homes', () => showScreen('village'));
  }
  for (const perk of perks) box.append(perkRow(perk, active[perk.code], hasFarm));
  if (hasFarm) v3Btn(box, '🐔 To your farm', () => showScreen('farm'), 'ghost');
}

/** `until` is null for a boost that waits for work. */
function perkRow(perk: KorlPerk, until: string | null | undefined, hasFarm: boolean) {
  const { code, icon, name, blurb, korl, refusal } = perk;
  const row = el('div');
  row.append(el('i', null, icon), el('b', null, name), el('small', null, blurb));
  if (until) row.append(el('small', 'up', `Runs until ${fmtShort(until)}`));
  else if (until === null) row.append(el('small', 'up', 'Waits for what you start next'));
  if (!hasFarm) return row;
  if (refusal) {
    row.append(el('small', null, cErr(refusal)));
    return row;
  }
  const buy = (button: HTMLButtonElement) =>
    korlPay('perk', { code }, button, `${icon} ${name} is on!`, `Buy ${name}`);
  v3Btn(row, `💎 ${pts(korl)} $KORL`, buy, 'ghost');
  return row;
}
