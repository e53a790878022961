import { v3Box, v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { buttonRow } from '../../land/card.ts';
import { tradeBonusBox } from './trade-bonus.ts';
import { platOpen } from './window.ts';

export function screen(part: HTMLElement) {
  const box = v3Box(part);
  const bonus = el('div');
  box.append(bonus);
  tradeBonusBox(bonus);
  const buttons = buttonRow(box);
  v3Btn(buttons, '🚀 Rampway', () => platOpen('launch', 'explore'), 'ghost');
  v3Btn(buttons, '🌐 Bourseway', () => platOpen('bourseway', 'swap'), 'ghost');
}
