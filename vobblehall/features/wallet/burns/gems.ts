import type { BurnMode } from '../../../../records/wallet/burns.ts';
import { BURN_RATE } from '../../../../records/wallet/burns.ts';
import { zezoPanel } from '../../../map/showing.ts';
import { ZEZO } from '../../../map/state.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { burnsCount } from './happy-hour.ts';
import { shopScreen } from './shop.ts';

const MODES: [mode: BurnMode, title: string, rate: string][] = [
  ['coins', '🪙 Zezo coins', `$1 = ${pts(BURN_RATE)} coins`],
  ['gems', '💎 Gems', '$1 = 1 gem · style shop'],
];

export function install() {
  shopScreen.after('gems', (body) => {
    const form = body.querySelector('.awning');
    const choice = el('div', 'cseg cburn');
    for (const [mode, title, rate] of MODES) {
      const isOn = mode === (ZEZO.burnMode ?? 'coins');
      const button = el('button', isOn ? 'on' : null, title);
      button.type = 'button';
      button.ariaPressed = String(isOn);
      button.append(el('small', null, rate));
      button.onclick = () => {
        ZEZO.burnMode = mode;
        zezoPanel();
      };
      choice.append(button);
    }
    form?.before(choice);
    const mult = burnsCount();
    if (mult === 1) return;
    const banner = el('section', 'cbox rich');
    banner.append(
      el('h4', null, `🎉 Happy hour · ×${mult}`),
      el('p', null, `Every burn counts ${mult}× right now`),
    );
    choice.before(banner);
  });
}
