import { slot } from '../../core/slot.ts';
import { spr } from '../pictures/sprite-drawing.ts';
import { SPR } from '../pictures/sprites.ts';
import { textHash } from '../plots/hash.ts';
import { area, type Surface } from '../shapes/paint.ts';
import { drawPersonShape } from '../shapes/person.ts';
import { grDir } from '../view/projection.ts';

export interface Figure {
  /** The name of a player, and whether that is the player at this screen. */
  name?: string;
  isMe?: boolean;
  /** Determines the looks of people without a name. */
  key?: string;
  /** "px", "pz", "nx" or "nz". */
  facing: string;
  /** The phase of the stride in radians. 0 stands still. */
  ph: number;
  /** The colour of the clothes, if there is no sprite. */
  colour: string;
}

const LOOKS = ['kp0', 'kp1', 'kp2', 'kp3', 'kp4', 'kp5', 'kp6', 'kp7'];
const STEPS = 8;
/** The size of people relative to their sprites. */
export const PERSON_SIZE = 0.78;

/** Draws a person whose feet are at (x, y). This player has a crown. Features add what goes with a person. */
export const person = slot((surface: Surface, x: number, y: number, figure: Figure) => {
  drawBody(surface, x, y, figure);
  if (figure.isMe) drawCrown(surface, x, y - 15);
});

/** Draws only the body. Features that dress people wrap this. */
export const drawBody = slot((surface: Surface, x: number, y: number, figure: Figure) => {
  const code = `${readyMade(figure.name ?? figure.key ?? '')}_${poseOf(figure)}`;
  if (!spr(surface, code, x, y, PERSON_SIZE)) drawPersonShape(surface, x, y, figure.colour, figure.ph);
});

/** The end of a sprite's code: the direction after rotation, and the step of the stride. */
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

let drawn = { atlas: SPR.m, looks: LOOKS };

/** Picks a predefined look, which is always the same for a key. */
export function readyMade(key: string) {
  if (drawn.atlas !== SPR.m)
    drawn = { atlas: SPR.m, looks: LOOKS.filter((look) => SPR.m.has(`${look}_pz_0`)) };
  return drawn.looks[Math.abs(textHash(key) | 0) % drawn.looks.length];
}
