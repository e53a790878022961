import { slot } from '../../core/slot.ts';
import { spr } from '../pictures/sprite-drawing.ts';
import { SPR } from '../pictures/sprites.ts';
import { textHash } from '../plots/hash.ts';
import { area, type Surface } from '../shapes/paint.ts';
import { drawPersonShape } from '../shapes/person.ts';
import { grDir } from '../view/projection.ts';

/** Somebody on the map. */
export interface Figure {
  /** A player's handle, and whether it is the player at this screen. */
  name?: string;
  isMe?: boolean;
  /** Whoever has no name keeps their looks by this. */
  key?: string;
  /** "px", "pz", "nx" or "nz". */
  facing: string;
  /** How far through a stride, in radians; 0 stands. */
  ph: number;
  /** Of the clothes, while there is no picture. */
  colour: string;
}

const LOOKS = ['kp0', 'kp1', 'kp2', 'kp3', 'kp4', 'kp5', 'kp6', 'kp7'];
const STEPS = 8;
/** Beside cars and houses people are a little smaller than their pictures. */
export const PERSON_SIZE = 0.78;

/** Draws somebody whose feet are on (x, y), the player with a crown. Whatever goes with them is added here. */
export const person = slot((surface: Surface, x: number, y: number, figure: Figure) => {
  drawBody(surface, x, y, figure);
  if (figure.isMe) drawCrown(surface, x, y - 15);
});

/** The figure alone. Whoever dresses it differently takes over here. */
export const drawBody = slot((surface: Surface, x: number, y: number, figure: Figure) => {
  const code = `${readyMade(figure.name ?? figure.key ?? '')}_${poseOf(figure)}`;
  if (!spr(surface, code, x, y, PERSON_SIZE)) drawPersonShape(surface, x, y, figure.colour, figure.ph);
});

/** The side from which somebody is seen, and the step of their stride, as pictures' codes end. */
export function poseOf({ facing, ph }: Figure) {
  return `${grDir(facing)}_${Math.floor((ph / (2 * Math.PI)) * STEPS) % STEPS}`;
}

function drawCrown(surface: Surface, x: number, y: number) {
  area(
    surface,
    '#f5c542',
    [x - 2.5, y],
    [x - 2.5, y - 3],
    [x - 1.2, y - 1.5],
    [x, y - 3.6],
    [x + 1.2, y - 1.5],
    [x + 2.5, y - 3],
    [x + 2.5, y],
  );
}

/** The looks that the atlas has pictures of. */
let drawn = { atlas: SPR.m, looks: LOOKS };

/** Which of the ready-made people somebody is, always the same one. */
export function readyMade(key: string) {
  if (drawn.atlas !== SPR.m)
    drawn = { atlas: SPR.m, looks: LOOKS.filter((look) => SPR.m.has(`${look}_pz_0`)) };
  return drawn.looks[Math.abs(textHash(key) | 0) % drawn.looks.length];
}
