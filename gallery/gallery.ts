/** The works in the market of a new city, by AI players. The city sells them, so they don't compete with players. */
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
