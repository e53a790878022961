import '../../../../../page/look/worlds/lakes.css';
import { partyRules } from '../../../../../records/worlds/lakes/life.ts';
import { showFailure, v3Box, v3Btn, v3Head } from '../../../../panel/kit.ts';
import { refreshScreen, showScreen } from '../../../../panel/screens.ts';
import { el } from '../../../../shared/elements.ts';
import { visit } from '../looking.ts';
import { LK, lkLoad } from '../state.ts';
import { showBonuses, showParties } from './boxes.ts';
import { LKX, lkxLoad } from './life-data.ts';

export function screen(body: HTMLElement) {
  v3Head(body, '🎉 House parties', 'Everybody may dance');
  const isLoaded = Boolean(LKX.d && LK.d);
  const waiting = el('div', 'cwait');
  if (!isLoaded) body.append(waiting);
  Promise.all([lkLoad(), lkxLoad()]).then(
    () => isLoaded || refreshScreen('lakelife'),
    () => {
      if (!waiting.isConnected) return;
      waiting.remove();
      showFailure(body, 'The lakes could not be reached.', () => refreshScreen('lakelife'));
    },
  );
  if (!isLoaded) return;
  showParties(body);
  const own = LK.d?.lots.find(({ mine, design }) => mine && design);
  const box = v3Box(body, 'Give one yourself');
  const { hours, owner } = partyRules;
  box.append(
    el(
      'p',
      null,
      `A party in your lake house lasts ${hours} hours, and every player who comes brings you ${owner} coins.`,
    ),
  );
  if (own) v3Btn(box, '🏡 To your house', () => visit(own.id), 'ghost');
  else v3Btn(box, '🏡 Build a lake house', () => showScreen('lakehouse'), 'ghost');
  showBonuses(body);
}
