import { expect, test } from 'vitest';
import type { WorkKind } from './creation.ts';
import { readWork } from './readers.ts';

const pet = { t: 'fox', c1: '#ff8a3d', c2: '#ffffff', a: 'crown', bg: ['Gold', '#ffe08a', '#b8860b'] };
const ride = { t: 'boat', c1: '#3a6df0', c2: '#ffd23f', p: 'split', bg: ['Mint', '#b7f5c5', '#0f766e'] };
const sign = { sh: 'neon', t1: 'OPEN LATE', t2: 'Closed early', ic: '🍕', bg: '#ff5fa2', fg: '#00b4d8' };
const look = { top: 2, topc: '#f5c542', legs: 0, legsc: '#3b4252', shoec: '#ffffff', acc: 4 };
const wrap = { c1: '#e84142', c2: '#ffd23f', p: 'flames' };
const card = { title: 'Golden Bull', sub: 'Rare', stars: 5, rar: 'EPIC', bg: 3 };

test.each([
  ['pet', { cat: 'pet', pet }],
  ['ride', { cat: 'vehicle', v: ride }],
  ['sign', { cat: 'sign', sign }],
  ['outfit', { cat: 'skin', sub: 'outfit', look }],
  ['car wrap', { cat: 'skin', sub: 'car', wrap }],
  ['card', { cat: 'card', studio: 'card', w: 512, h: 512, card }],
  ['meme', { cat: 'meme', studio: 'meme', w: 227, h: 227 }],
  ['uploaded picture', { w: 4000, h: 3000 }],
  ['uploaded render', { cat: 'render', sub: 'interior', w: 4000, h: 2000 }],
])('a %s is kept as its maker saved it', (_, data) => {
  expect(readWork('nft', data)).toEqual(data);
});

const evil = 'url(https://bad.test/x)';

test.each<[string, object, object | null]>([
  ['invalid colours', { cat: 'pet', pet: { ...pet, c1: evil, bg: ['x', evil, evil] } }, {}],
  ['unknown animals', { cat: 'pet', pet: { ...pet, t: 'constructor', a: '__proto__' } }, {}],
  ['a ride that is a text', { cat: 'vehicle', v: 'car' }, {}],
  ['invalid icons and endless texts', { cat: 'sign', sign: { ic: '<img>', t1: 'a'.repeat(9e4) } }, {}],
  ['clothes that no figure has', { cat: 'skin', sub: 'outfit', look: { top: 99 } }, null],
  ['a picture without a size', { cat: 'meme', studio: 'meme', w: 'wide', h: -1 }, null],
  ['a category of the objects themselves', { cat: 'toString' }, null],
])('removes invalid values: %s', (_, data, expected) => {
  const read = readWork('nft' as WorkKind, { ...data, more: evil });
  if (!expected) return expect(read).toBeNull();
  expect(JSON.stringify(read)).not.toMatch(/bad\.test|<img>|constructor|proto/);
  expect(JSON.stringify(read).length).toBeLessThan(400);
  expect(readWork('nft', read)).toEqual(read);
});

test("clothes don't change the wearer's skin", () => {
  const read = readWork('nft', { cat: 'skin', sub: 'outfit', look: { ...look, skin: 5 } });
  expect(read?.look).toEqual(look);
});
