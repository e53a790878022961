/*
 * Describes the music maker to the Builder Centre, and gives music creations a button that plays
 * their tune without opening the maker.
 */
import { crCat } from '../../../../../records/creations/categories.ts';
import { part } from '../../../../core/parts.ts';
import type { Maker } from '../../kit/maker.ts';
import { togglePlayback } from './play-button.ts';

export const music: Maker = {
  key: 'music',
  icon: '🎵',
  title: 'Music maker',
  line: 'Make a beat or jingle with notes and drums. It plays in the market.',
  sample: 'music',
  place: 100,
  reopens: (draft) => crCat(draft) === 'music',
  signs: [
    {
      text: '▶',
      title: 'Play',
      meant: 'Play the music',
      // Pressing again stops the tune. A creation without one does nothing.
      press: ({ data }, button) => togglePlayback(button, data.mus),
    },
  ],
  file: part(() => import('./window.ts')),
};
