import { v3Btn } from '../../../panel/kit.ts';
import { el } from '../../../shared/elements.ts';
import { stack } from '../notices.ts';

/** Keeps in sight what is being paid for, and how far that is. Whoever closes it waits no longer; the payment goes on. */
export function payNote(label: string) {
  const card = el('section', 'cbox paying');
  const line = el('small');
  let giveUp = () => {};
  const closed = new Promise<null>((done) => {
    giveUp = () => done(null);
  });
  card.append(el('b', null, `💳 ${label}`));
  const close = v3Btn(card, '✕', () => giveUp(), 'ghost');
  close.ariaLabel = 'Stop waiting';
  card.append(line);

  return {
    closed,
    say(text: string) {
      line.textContent = text;
      if (!text) card.remove();
      else if (!card.isConnected) stack(true).append(card);
    },
    text: () => line.textContent || 'One moment…',
    end: () => card.remove(),
  };
}
