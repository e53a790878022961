import { expect, test, vi } from 'vitest';
import { storeSignIn } from '../../core/player.ts';
import { ZEZO } from '../state.ts';
import { plot } from '../sync/city-for-tests.ts';
import { clearLabels } from './labels.ts';
import { drawFriendNames, drawOwnerNames, drawOwnName } from './owner-names.ts';

const ZOOM = 0.85;

type Written = { text?: string };

/** A canvas that stores the text written on it. */
function createElement() {
  const picture: Written = {};
  const pen = {
    measureText: () => ({ width: 50 }),
    scale() {},
    beginPath() {},
    roundRect() {},
    fill() {},
    strokeText() {},
    fillText: (text: string) => (picture.text = text),
  };
  return Object.assign(picture, { getContext: () => pen });
}

test("a friend's name fits next to the player's, as does that of the selected plot's owner", async () => {
  vi.stubGlobal('document', { createElement, getElementById: () => null });
  storeSignIn({ at: '', rt: '', exp: 0, handle: '@tom' });
  const drawn: (string | undefined)[] = [];
  const surface = {
    canvas: { width: 9000, height: 9000 },
    getTransform: () => ({ a: ZOOM, d: ZOOM, e: 0, f: 0 }),
    save() {},
    resetTransform() {},
    restore() {},
    drawImage: ({ text }: Written) => drawn.push(text),
  } as unknown as CanvasRenderingContext2D;
  const own = { ...plot(40, 10), handle: '@tom' };
  const friend = { ...plot(41, 10, 'lemonade'), handle: '@mara' };
  const stranger = { ...plot(42, 10, 'lemonade'), handle: '@mira' };
  Object.assign(ZEZO, { zoom: ZOOM, map: { '40,10': own, '41,10': friend, '42,10': stranger } });
  const view = { zoom: ZOOM, x: 0, y: 0, left: 0, top: 0, right: 9000, bottom: 9000 } as never;
  const names = (friends: string[], sel: object | null = null) => {
    Object.assign(ZEZO, { sel, me: { perks: { friends } } });
    return () => {
      clearLabels();
      drawn.length = 0;
      for (const draw of [drawOwnName, drawFriendNames, drawOwnerNames]) draw(surface, view);
      return drawn;
    };
  };
  await expect.poll(names([])).toEqual(['@tom', '@mira']);
  await expect.poll(names(['@mara'])).toEqual(['@tom', '@mara', '@mira']);
  await expect.poll(names([], friend)).toEqual(['@tom', '@mara', '@mira']);
});
