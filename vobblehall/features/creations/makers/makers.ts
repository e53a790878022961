import type { Maker } from '../kit/maker.ts';
import { studio } from '../studio/studio.ts';
import { animation } from './animation/animation.ts';
import { drawArt } from './drawing/maker.ts';
import { houses } from './houses/houses.ts';
import { music } from './music/music.ts';
import { pixelArtist } from './pixels/maker.ts';
import { upload } from './upload/upload.ts';

/** All that the Builder Centre can make. Of several that could go on with a draft, the first one does. */
export const MAKERS: Maker[] = [studio, houses, drawArt, pixelArtist, music, animation, upload];
