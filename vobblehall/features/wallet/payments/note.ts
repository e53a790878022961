import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { stack } from '../notices.ts';

/**
 * Keeps in sight what is being paid for, and how far that is. Whoever closes it stops waiting: what was sent goes on, but
 * their wallet is asked for nothing more.
 */
export function payNote(label: string) {
  const card = el('section', 'cbox paying');
  const line = el('small');
  const stopping = new AbortController();
  const stopped = stopping.signal;
  const closed = new Promise<null>((done) => {
    stopped.onabort = () => done(null);
  });
  card.append(el('b', null, `💳 ${label}`));
  const close = v3Btn(card, '✕', () => stopping.abort(new Error('cancelled')), 'ghost');
  close.ariaLabel = 'Stop waiting';
  card.append(line);

  return {
    closed,
    /** Has the reason why nobody wants this any longer, which counts as a no in the wallet. */
    stopped,
    say(text: string) {
      line.textContent = text;
      if (!text || stopped.aborted) card.remove();
      else if (!card.isConnected) stack(true).append(card);
    },
    text: () => line.textContent || 'One moment…',
    end: () => card.remove(),
  };
}
