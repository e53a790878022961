import { toast } from '../../core/message.ts';
import { ls, lss } from '../../shared/device.ts';
import { $ } from '../../shared/elements.ts';
import { ZEZO } from '../state.ts';

const KEY = 'korl-city-nolab';

export function install() {
  const button = $('clabb');
  if (!button) return;
  const show = () => {
    button.classList.toggle('off', ZEZO.nolab);
    button.title = ZEZO.nolab ? 'Show names and labels' : 'Hide names and labels';
    button.ariaLabel = button.title;
  };
  ZEZO.nolab = Boolean(Number(ls<unknown>(KEY, 0)));
  show();
  button.onclick = () => {
    ZEZO.nolab = !ZEZO.nolab;
    lss(KEY, Number(ZEZO.nolab));
    show();
    toast(ZEZO.nolab ? '🏷️ Names and labels hidden. Tap again to show them.' : '🏷️ Names and labels are back.');
  };
}
