import type { ClashState } from '../../../../records/clans/clash.ts';
import { cgGo } from '../../../map/showing.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { signInButton } from '../tab/access.ts';

/** For players without a clan. */
export function showClanInvitation(body: HTMLElement, { signed_in, rules: { need, cap } }: ClashState) {
  const box = v3Box(body, null, 'awning');
  if (!signed_in) {
    box.append(el('p', null, 'Sign in and join a clan to fight.'));
    signInButton(box);
    return;
  }
  const text = `Join a clan or start your own. A clan can fight once ${need} of its ${cap} places are filled.`;
  box.append(el('h4', null, 'You are not in a clan yet'), el('p', null, text));
  v3Btn(box, '🛡️ Find a clan', goClans);
}

export function goClans() {
  cgGo('clans');
}
