import type { TraderConfig } from '../../../../records/agents/work.ts';
import { onWho } from '../../../core/player.ts';
import type { Form } from '../../../map/sync/forms.ts';
import { showScreen } from '../../../panel/screens.ts';
import { followPart } from '../../../panel/scrolling/scroll-into-view.ts';

export type WorkTab = 'mine' | 'market' | 'follow';

export const JB = { tab: 'mine' as WorkTab, ...emptyForms() };

function emptyForms() {
  return {
    /** Unsaved limits of traders, by agent id. */
    limits: new Map<number, Form<TraderConfig>>(),
  };
}

/** Clears the forms when another player signs in. */
export function clearOnSignIn() {
  onWho.after('screen of agents at work', () => Object.assign(JB, emptyForms()));
}

/** Opens a tab, at an agent if its key is given. */
export function openWork(tab: WorkTab, agent?: string) {
  JB.tab = tab;
  showScreen('agentwork');
  if (agent) followPart(`.cacard[data-agent="${agent}"]`);
}
