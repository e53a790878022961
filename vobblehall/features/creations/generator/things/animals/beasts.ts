/*
 * Describes each animal as data and lets beast turn it into a builder when the module loads.
 * Nothing is drawn here; a look is read again each time its builder runs. The second colour does
 * several jobs at once, such as snout, ear lining, mane and coat pattern, so changing it can show
 * in more than one place. A snout function takes the snout and the ear lining out of that.
 */
import { BLACK, lighter } from '../../tones.ts';
import { beast } from './beast.ts';

export const horse = beast({
  snout: (fur) => lighter(fur, 0.3),
  furs: ['#a0622d', '#5b3a26', '#d9b88a'],
  second: '#3b2a1e',
  legs: 7,
  neck: 3,
  stout: 4,
  ears: 'up',
  tail: 'hair',
  mane: 'crest',
  hasHooves: true,
});
/**
 * The neck is one shorter than the horse's, which puts the head at 17 and the tip of the horn near
 * 26.
 */
export const unicorn = beast({
  snout: () => '#ffd9e8',
  furs: ['#f7f5ff', '#ffe3ef', '#dff3ff'],
  second: '#ff8fc4',
  legs: 7,
  neck: 2,
  stout: 4,
  ears: 'up',
  tail: 'hair',
  mane: 'crest',
  horns: 'one',
  hasHooves: true,
});
/**
 * Black serves for stripes, mane, tail and snout alike. The hooves are a darkened fur colour, so
 * the stripes, which replace fur only, pass them by.
 */
export const zebra = beast({
  furs: ['#f4f4f2', '#f3e7c9', '#e4e7ec'],
  second: BLACK,
  legs: 7,
  neck: 3,
  stout: 4,
  ears: 'up',
  tail: 'hair',
  mane: 'crest',
  coat: 'stripes',
  hasHooves: true,
});
export const cow = beast({
  // Without this the snout would take the dark brown of the patches.
  snout: () => '#ffb0c4',
  furs: ['#f4f4f2', '#f1e3cf', '#e4e7ec'],
  second: '#3b2a22',
  legs: 5,
  neck: 0,
  stout: 5,
  ears: 'aside',
  tail: 'tuft',
  coat: 'patches',
  horns: 'two',
  hasHooves: true,
});
/**
 * With legs 3 and neck -1 the head centre is at 10, just below the top of the back at 10.5.
 */
export const pig = beast({
  furs: ['#ffa6bd', '#f2b8a0', '#5b4a4a'],
  second: '#ff7f9f',
  legs: 3,
  neck: -1,
  stout: 5,
  ears: 'up',
  tail: 'curl',
});
export const sheep = beast({
  furs: ['#f7f5ef', '#d9c6a5', '#5b5148'],
  second: '#3b3632',
  legs: 4,
  neck: 0,
  ears: 'aside',
  tail: 'bob',
  coat: 'wool',
});
/**
 * Pink shows only as ear lining here, since huge ears replace the snout and a thin tail has no
 * tip.
 */
export const elephant = beast({
  furs: ['#8f98a6', '#a7a0a0', '#7fa6c9'],
  second: '#e8b4c0',
  legs: 6,
  neck: 0,
  stout: 6,
  ears: 'huge',
  tail: 'thin',
  horns: 'tusks',
});
/**
 * The ring and the tip of the tail share the mane colour, so a wish for the mane changes both.
 */
export const lion = beast({
  snout: (fur) => lighter(fur, 0.5),
  furs: ['#e0a04a', '#d9b88a', '#f1e3cf'],
  second: '#8f4a1d',
  legs: 4,
  neck: 1,
  ears: 'round',
  tail: 'tuft',
  mane: 'ring',
});
export const tiger = beast({
  // Keeps the muzzle and the ear lining pale; otherwise both would be as dark as the stripes.
  snout: () => '#fbf3e8',
  furs: ['#ff9f43', '#f4f4f2', '#e0803a'],
  second: '#2b2c33',
  legs: 4,
  neck: 0,
  ears: 'round',
  tail: 'thin',
  coat: 'stripes',
});
/**
 * The head comes to 8.5 + 4.5 + 6 = 19, and the knobs reach 25.5, or 26.5 when it looks up.
 */
export const giraffe = beast({
  snout: (fur) => lighter(fur, 0.4),
  furs: ['#f0c25a', '#f1d9a0', '#e0a04a'],
  second: '#9c5a24',
  legs: 5,
  neck: 6,
  stout: 4,
  ears: 'aside',
  tail: 'tuft',
  coat: 'patches',
  horns: 'knobs',
  hasHooves: true,
});
export const deer = beast({
  furs: ['#a8713f', '#c48a52', '#7a4a2c'],
  second: '#f1e3cf',
  legs: 6,
  neck: 2,
  stout: 4,
  ears: 'aside',
  tail: 'bob',
  horns: 'antlers',
  hasHooves: true,
});
export const fox = beast({
  furs: ['#f0702a', '#e4e7ec', '#8b919b'],
  second: '#fbf3e8',
  legs: 4,
  neck: 0,
  stout: 3.6,
  ears: 'up',
  tail: 'brush',
});
export const rabbit = beast({
  furs: ['#d9c6b0', '#f7f5ef', '#8b919b'],
  second: '#ffc0d0',
  legs: 2,
  neck: 0,
  stout: 4,
  ears: 'long',
  tail: 'bob',
});
export const mouse = beast({
  furs: ['#9aa1ad', '#c98d55', '#f4f4f2'],
  second: '#ffb0c4',
  legs: 2,
  neck: -1,
  stout: 4,
  ears: 'round',
  tail: 'thin',
});
export const wolf = beast({
  furs: ['#8b919b', '#4a4f5a', '#d9dde3'],
  second: '#f4f4f2',
  legs: 5,
  neck: 0,
  stout: 4,
  ears: 'up',
  tail: 'brush',
});
export const squirrel = beast({
  furs: ['#b8622d', '#8b919b', '#5b3a26'],
  second: '#fbf3e8',
  legs: 2,
  neck: 0,
  stout: 3.6,
  ears: 'up',
  tail: 'bushy',
});
export const monkey = beast({
  furs: ['#7a4a2c', '#c98d55', '#4a4f5a'],
  second: '#f0cfa5',
  legs: 4,
  neck: 0,
  stout: 4,
  ears: 'round',
  tail: 'curl',
});
/**
 * The second fur equals the second colour, so by default the snout blends into the head in that
 * version.
 */
export const goat = beast({
  furs: ['#e9e2d5', '#8b6a4f', '#4a4f5a'],
  second: '#8b6a4f',
  legs: 5,
  neck: 0,
  stout: 4,
  ears: 'aside',
  tail: 'bob',
  horns: 'two',
  hasHooves: true,
});
/**
 * The humps use the second colour and rise 9 above the body centre, to 18.5, over a head centred
 * at 16.
 */
export const camel = beast({
  snout: (fur) => lighter(fur, 0.3),
  furs: ['#d9a860', '#c98d55', '#f1d9a0'],
  second: '#a8713f',
  legs: 6,
  neck: 2,
  stout: 4.4,
  ears: 'round',
  tail: 'tuft',
  hasHumps: true,
});
