import { type MusicTrack, STEPS, VOICES } from '../../../../../records/creations/tunes.ts';
import { el } from '../../../../shared/elements.ts';
import { ARROWS } from '../../kit/arrows.ts';
import { CRNOTE } from './sounds.ts';

const LABELS = [...CRNOTE.map(([name]) => name), 'Kick', 'Hat'];
/** Phones show little more than one beat. The grid scrolls along while the tune plays, but not soon after a touch. */
const BEAT = 4;
const SCROLL_PAUSE_MS = 3000;

/** The notes of a tune, with a column for each step and a row for each voice. */
export function noteGrid(flip: (step: number, voice: number) => void) {
  const grid = el('div', 'tugrid');
  grid.dataset.again = '';
  const columns = Array.from({ length: STEPS }, (): HTMLButtonElement[] => []);
  let touchedAt = Number.NEGATIVE_INFINITY;
  let now = -1;
  for (const [voice, label] of LABELS.entries()) {
    grid.append(el('span', null, label));
    for (const [step, column] of columns.entries()) {
      const cell = el('button', step % BEAT ? null : 'beat');
      Object.assign(cell, {
        type: 'button',
        ariaLabel: `${label} ${step + 1}`,
        tabIndex: step + voice ? -1 : 0,
      });
      cell.classList.toggle('drum', voice >= CRNOTE.length);
      cell.onclick = () => flip(step, voice);
      cell.onkeydown = (event) => {
        const direction = ARROWS.get(event.key);
        if (!direction) return;
        event.preventDefault();
        const [across, down] = direction;
        columns[(step + across + STEPS) % STEPS]?.[(voice + down + VOICES) % VOICES]?.focus();
      };
      column.push(cell);
      grid.append(cell);
    }
  }
  grid.onpointerdown = () => {
    touchedAt = performance.now();
  };

  return {
    grid,
    show({ g }: MusicTrack) {
      for (const [step, column] of columns.entries())
        for (const [voice, cell] of column.entries())
          cell.ariaPressed = String(Boolean((g[step] ?? 0) & (1 << voice)));
    },
    /** Highlights the column that is playing. -1 removes the highlight. */
    mark(step: number) {
      for (const cell of columns[now] ?? []) cell.classList.remove('now');
      for (const cell of columns[step] ?? []) cell.classList.add('now');
      now = step;
      if (step < 0 || step % BEAT || performance.now() - touchedAt < SCROLL_PAUSE_MS) return;
      const [first, beat] = [columns[0]?.[0], columns[step]?.[0]];
      grid.scrollTo({ left: Number(beat?.offsetLeft) - Number(first?.offsetLeft), behavior: 'smooth' });
    },
  };
}
