import type { Maker } from '../kit/maker.ts';
import { studio } from '../studio/studio.ts';
import { animation } from './animation/animation.ts';
import { blueprints } from './blueprints/maker.ts';
import { clothes } from './clothes/maker.ts';
import { drawArt } from './drawing/maker.ts';
import { houses } from './houses/houses.ts';
import { music } from './music/music.ts';
import { pets } from './pets/maker.ts';
import { pictureMakers } from './pictures/maker.ts';
import { pixelArtist } from './pixels/maker.ts';
import { renders } from './renders/maker.ts';
import { rides } from './rides/maker.ts';
import { signs } from './signs/maker.ts';
import { upload } from './upload/upload.ts';

/** All makers of the Builder Centre. If several can open a draft, the first one does. */
export const MAKERS: Maker[] = [
  studio,
  houses,
  drawArt,
  pixelArtist,
  ...pictureMakers,
  renders,
  blueprints,
  music,
  animation,
  clothes,
  signs,
  pets,
  rides,
  upload,
];
