import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { noticeStack } from '../notices.ts';

/**
 * Shows a payment and its progress. If the player closes it, the wallet gets no further requests, but sent transactions
 * go on.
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
    /** Its reason is an error that `isCancelled` recognises. */
    stopped,
    say(text: string) {
      line.textContent = text;
      if (!text || stopped.aborted) card.remove();
      else if (!card.isConnected) noticeStack(true).append(card);
    },
    text: () => line.textContent || 'One moment…',
    end: () => card.remove(),
  };
}
