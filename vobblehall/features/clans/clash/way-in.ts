import type { ClashState } from '../../../../records/clans/clash.ts';
import { isX } from '../../../core/player.ts';
import { cgGo } from '../../../map/showing.ts';
import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { ONLY_X, signInButton } from '../tab/access.ts';

/** For players without a clan. */
export function showWayIn(body: HTMLElement, { signed_in, rules: { need, cap } }: ClashState) {
  const box = v3Box(body, null, 'awning');
  if (!isX()) {
    box.append(el('h4', null, 'Fight side by side'));
    signInButton(box);
    box.append(el('p', null, signed_in ? ONLY_X : 'Sign in and join a clan to fight.'));
    return;
  }
  const text = `Join a clan or start your own. A clan can fight once ${need} of its ${cap} places are filled.`;
  box.append(el('h4', null, 'You are not in a clan yet'));
  v3Btn(box, '🛡️ Find a clan', goClans);
  box.append(el('p', null, text));
}

export function goClans() {
  cgGo('clans');
}
