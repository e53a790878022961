/** The works that the market opens with. Neighbours made them and the city sells them, so nobody competes with players. */
import { houses } from './works/houses.ts';
import { models } from './works/models.ts';
import { pictures } from './works/pictures.ts';
import { clothes, pets, rides, signs } from './works/signs-and-pets.ts';
import { tunes } from './works/tunes.ts';
import type { Work } from './works/work.ts';

export const gallery: Work[] = [
  ...pictures,
  ...models,
  ...houses,
  ...tunes,
  ...signs,
  ...pets,
  ...rides,
  ...clothes,
];
