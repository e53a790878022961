import { createHash } from 'node:crypto';
import type { Routes } from '../http/http.ts';

const skies = ['#ffd9a0', '#a9dcf2', '#ffc4bd', '#c9e8b4', '#d7c8f5', '#ffe58f'];
const skins = ['#f6cfa8', '#d99a6c', '#8a5a3c', '#5d3a29', '#eab98d'];
const hairs = ['#2b1a14', '#7a4a21', '#d8a13a', '#a33b2a', '#e9e2d8', '#3b3f63'];
const coats = ['#d5363a', '#23804c', '#2c5f9e', '#f0a52b', '#6a4a9c', '#23777c'];
const haircuts = [
  'M24 46q0-26 26-26t26 26q-8-12-26-12t-26 12z',
  'M22 62q-4-44 28-44t28 44q-2-24-14-28-18 8-28 0-12 4-14 28z',
  'M26 42q2-8 8-10 2-10 16-10t16 10q6 2 8 10-10-8-24-8t-24 8z',
];

function face(name: string) {
  const dice = createHash('sha256').update(name.toLowerCase()).digest();
  const pick = (list: string[], die: number) => list[(dice[die] ?? 0) % list.length];
  return `<svg xmlns="http://www.w3.org/2000/svg" width="96" height="96" viewBox="0 0 100 100">
<rect width="100" height="100" fill="${pick(skies, 0)}"/>
<path d="M14 104q0-30 36-30t36 30z" fill="${pick(coats, 1)}"/>
<path d="M42 62h16v14q-8 8-16 0z" fill="${pick(skins, 2)}"/>
<ellipse cx="50" cy="48" rx="22" ry="25" fill="${pick(skins, 2)}"/>
<path d="${pick(haircuts, 3)}" fill="${pick(hairs, 4)}"/>
<g fill="#2b1a14"><circle cx="42" cy="49" r="2.6"/><circle cx="58" cy="49" r="2.6"/></g>
<path d="M43 60q7 ${4 + ((dice[5] ?? 0) % 5)} 14 0" fill="none" stroke="#2b1a14" stroke-width="2.4" stroke-linecap="round"/>
</svg>`;
}

/** Stands in for the service that finds players' pictures on X. */
export const avatars: Routes = {
  'GET /outside/avatars/x/*': ({ rest }) => ({ type: 'image/svg+xml', body: face(rest), cache: 'unchanged' }),
};
