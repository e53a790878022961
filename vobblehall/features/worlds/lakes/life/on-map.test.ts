import { expect, test, vi } from 'vitest';
import { firstHouses } from '../../../../../backend/content/lakes/first-houses.ts';
import type { LakesData } from '../../../../../records/worlds/lakes/lakes.ts';
import type { LakesExtra } from '../../../../../records/worlds/lakes/life.ts';
import { storeSignIn } from '../../../../core/player.ts';
import type { Surface } from '../../../../map/shapes/paint.ts';
import { type Figure, person } from '../../../../map/street-life/person.ts';
import type { View } from '../../../../map/view/view.ts';
import { LK } from '../state.ts';
import { LKX } from './life-data.ts';
import { drawParties } from './on-map.ts';

/** Ignores everything that is drawn. Signs are outside of it. */
const surface = new Proxy({} as Surface, {
  get: (_, name) => (name === 'canvas' ? { width: 0, height: 0 } : () => ({ a: 1, d: 1, e: 1e6, f: 0 })),
  set: () => true,
});
const view = { left: -1e6, top: -1e6, right: 1e6, bottom: 1e6, zoom: 1, seconds: 3 } as View;

test('a player who has joined a party dances in front, and counts as a guest', () => {
  vi.stubGlobal('document', { getElementById: () => null });
  storeSignIn({ at: '', rt: '', exp: 0, handle: '@Anna' });
  const drawn: Figure[] = [];
  person.wrap('test', () => (_surface, _x, _y, figure) => void drawn.push(figure));
  const dancers = (joined: boolean, guests: number) => {
    const party = { ends_at: '2099-01-01', guests, joined, brought: 0 };
    LK.d = { lots: [{ id: 1, owner: '@ben', design: firstHouses[0]?.design }] } as unknown as LakesData;
    LKX.d = { lots: [{ id: 1, party }] } as unknown as LakesExtra;
    drawn.length = 0;
    drawParties(surface, view);
    return drawn.map(({ name }) => name);
  };
  expect(dancers(false, 2)).toEqual(Array(4).fill(undefined));
  expect(dancers(true, 3)).toEqual([...Array(4).fill(undefined), '@Anna']);
});
