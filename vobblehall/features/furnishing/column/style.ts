import { FLOORS, type Floor, WALLS } from '../../../../records/furnishing/home.ts';
import { choiceOf } from '../../../panel/kit.ts';
import { el, markMeaning } from '../../../shared/elements.ts';
import { colourChoice } from '../../building/house-designer/choices.ts';
import type { Column } from './parts.ts';

export function showStyle(side: HTMLElement, { room, changed }: Column) {
  const set = (style: Partial<typeof room>) => {
    Object.assign(room, style, { dirty: true });
    changed();
  };
  const floors = (Object.keys(FLOORS) as Floor[]).map(
    (key) => [key, `${key[0]?.toUpperCase()}${key.slice(1)}`] as const,
  );
  side.append(
    el('small', null, 'Walls'),
    colourChoice('Walls', [...WALLS], room.wall, (wall) => set({ wall })),
    el('small', null, 'Floor'),
    choiceOf('Floors to walk on', floors, room.floor, (floor) => set({ floor })),
  );
  markMeaning(side, 'Floor', 'Floors to walk on');
}
