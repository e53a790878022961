/** What the player has chosen in the screen of agents at work, and begun to write there. */
import type { JobKey, TraderConfig } from '../../../../records/agents/work.ts';
import { onWho } from '../../../core/player.ts';
import type { Form } from '../../../map/sync/forms.ts';
import { showScreen } from '../../../panel/screens.ts';
import { leadTo } from '../../../panel/scrolling/in-sight.ts';

export type WorkTab = 'mine' | 'market' | 'follow';

export const JB = { tab: 'mine' as WorkTab, ...nothingBegun() };

function nothingBegun() {
  return {
    /** A new agent, until it has been made. */
    agent: null as NewAgent | null,
    /** Limits of traders that aren't saved yet, by the agents' numbers. */
    limits: new Map<number, Form<TraderConfig>>(),
  };
}

export interface NewAgent {
  job: JobKey;
  name: string;
  emoji: string;
  color: string;
}

/** Somebody else plays on this page now. */
export function forgetOnSignIn() {
  onWho.after('screen of agents at work', () => Object.assign(JB, nothingBegun()));
}

/** Opens a tab, there at an agent where one is named by its key. */
export function openWork(tab: WorkTab, agent?: string) {
  JB.tab = tab;
  showScreen('agentwork');
  if (agent) leadTo(`.cacard[data-agent="${agent}"]`);
}
