import { ask } from '../../../shared/ask.ts';
import { el, markMeaning } from '../../../shared/elements.ts';
import type { MakerWindow } from '../kit/window.ts';
import type { ToolState } from './editing.ts';
import { ideas } from './ideas.ts';
import type { Session } from './session.ts';
import { showHand, showKind, type Tools } from './tools.ts';
import { isEmpty } from './work.ts';

interface StudioState {
  hand: ToolState;
  quota: HTMLElement | null;
  /** The field in which the player describes the model. */
  wish: HTMLElement;
  /** Builds one of the examples. */
  wishFor(wish: string): void;
  /** Redraws the tools after a change that isn't part of the work. */
  again(): void;
}

/** Context for translators, for texts with several meanings. */
const MEANINGS = [
  ['🏙️ Building', '🏙️ A building'],
  ['● Smooth', '● A smooth surface'],
  ['🍃 Mint', '🍃 Mint green'],
  ['Wood', 'Wooden'],
  ['Clear', 'Start over'],
] as const;

/** Adds all controls beside the model. Returns a function that rebuilds them. */
export function controls(maker: MakerWindow, session: Session, bench: StudioState) {
  const [above, below] = [el('div', 'sttools'), el('div', 'sttools')];
  maker.side.append(above, bench.wish, below);
  /** Cached, as their pictures take a moment to build. */
  const examples = new Map<string, HTMLElement>();

  const tools: Tools = {
    making: () => session.now,
    hand: bench.hand,
    quota: bench.quota,
    again: bench.again,
    turn: session.turn,
    set: (to) => session.show({ ...session.now, ...to }),
    ideas(mode) {
      const cached = examples.get(mode) ?? ideas(mode, bench.wishFor);
      examples.set(mode, cached);
      return cached;
    },
    async clear() {
      if (isEmpty(session.now)) return;
      if (await ask({ title: 'Clear the whole model?', yes: 'Clear it', no: 'Keep it' })) session.clear();
    },
    rename(name) {
      session.follow({ ...session.now, name });
      if (!isEmpty(session.now)) maker.changed();
    },
  };

  return () => {
    above.replaceChildren();
    showKind(above, tools);
    below.replaceChildren();
    showHand(below, tools);
    for (const [text, meant] of MEANINGS) markMeaning(maker.side, text, meant);
  };
}
