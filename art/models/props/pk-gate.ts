/*
 * Builds a wide gate, symmetrical about x 0, from two towers, two turnstile booths and an arch.
 * The towers' distance from the middle also sets the arch's span, so both move together. The sign
 * height likewise carries the arch and the star above it.
 */
import { star } from '../../kit/emblems.ts';
import { cycle } from '../../kit/lists.ts';
import { GOLD, material, WHITE } from '../../kit/material.ts';
import type { Model, Placement } from '../../kit/model.ts';
import { flag } from '../../kit/street.ts';
import { onWalls, wallWindow } from '../../kit/walls.ts';

/** Height at which the game draws the park's name, halfway between the towers. */
const SIGN = 16.3;
/**
 * Distance from the middle to a tower's centre.
 */
const REACH = 16;
const RED = material('#d8342f', { gloss: 0.3 });
const CREAM = material('#fff0d0');
const BULB = material('#fff2c8', { glow: '#ffd069', strength: 3 });

/** Two striped towers with pointed roofs, and an arch of bulbs between them. */
export default function parkGate(model: Model): void {
  model.lot = 18;
  for (const side of [-1, 1]) {
    drawTower(model, { x: side * REACH });
    drawTurnstile(model, { x: side * 5.6 });
  }
  drawArch(model);
  model.at({ y: SIGN + 10 }, () => star(model, 2.6, GOLD, {}, 0.8));
  for (const x of [-10, 0, 10]) model.light(14, { x, y: 8, z: 5 }, '#ffc060', 1.4);
  for (const x of [-10, 10]) model.light(14, { x, y: 8, z: -5 }, '#ffc060', 1);
}

function drawTower(model: Model, place: Placement): void {
  const [width, height] = [5, 19];
  model.at(place, () => {
    model.box([width + 0.8, 1, width + 0.8], WHITE);
    // An odd number of bands makes both the lowest and the highest red.
    for (let band = 0; band < 9; band++)
      model.box([width, height / 9, width], band % 2 ? CREAM : RED, { y: 0.6 + (band * height) / 9 });
    onWalls(model, [width, width], () => {
      for (const y of [3, 9, 15]) wallWindow(model, [1.4, 2.2], { y }, { lit: 1, frame: GOLD });
    });
    model.box([width + 1.2, 0.9, width + 1.2], GOLD, { y: height + 0.6 });
    model.cylinder([4.4, 0.1], 7, RED, { y: height + 1.5, turn: Math.PI / 4 }, 4);
    flag(model, 3.4, '#ffc932', { y: height + 8, scale: 1.2 });
  });
}

function drawArch(model: Model): void {
  const parts = 18;
  // Half a sine wave: 13.5 at both ends and 18.5 at part 9, the middle.
  const heightAt = (part: number) => SIGN - 2.8 + 5 * Math.sin((part / parts) * Math.PI);
  // Maps parts 0 to 18 onto x -13.6 to 13.6, which runs 0.1 into the towers, whose inner faces are
  // at 13.5.
  const across = (part: number) => (part / parts - 0.5) * 2 * (REACH - 2.4);
  for (let part = 0; part < parts; part++) {
    // Neighbouring pieces share an end point, so rails and boards join without gaps.
    const [x, next] = [across(part), across(part + 1)];
    for (const up of [0, 5.4]) {
      for (const z of [-0.9, 0.9])
        model.bar([x, heightAt(part) + up, z], [next, heightAt(part + 1) + up, z], 0.42, up ? GOLD : RED, 8);
    }
    const board = cycle([RED, material('#b8242a')], part);
    // Two faces make the board visible from front and back, set inside the rails at 0.9.
    for (const z of [-0.6, 0.6]) {
      model.quad(
        [x, heightAt(part), z],
        [next, heightAt(part + 1), z],
        [next, heightAt(part + 1) + 5.4, z],
        [x, heightAt(part) + 5.4, z],
        board,
      );
    }
    for (const z of [-1.4, 1.4]) model.ball(0.4, BULB, { x, y: heightAt(part) + 5.5, z }, 1);
  }
}

function drawTurnstile(model: Model, place: Placement): void {
  model.at(place, () => {
    model.box([3, 4.4, 3.4], CREAM);
    // Deeper than the booth by 0.2, so the glowing panel shows on both faces.
    model.box([2, 1.6, 3.6], material('#ffe2ae', { glow: '#ffbe62', strength: 2 }), { y: 1.9 });
    model.box([3.6, 0.5, 4.2], RED, { y: 4.4 });
    model.cylinder([2.4, 0.1], 2, GOLD, { y: 4.9, turn: Math.PI / 4 }, 4);
  });
}
