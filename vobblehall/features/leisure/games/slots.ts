/*
 * Runs a slot machine whose result comes from the backend: the reels only act it out. A press
 * turns them at once, sends the bet and, when the answer arrives, stops them one by one on its
 * faces. The displayed balance is put on hold first, moves by the stake and the win, and is
 * settled at the end. The spin and `refresh` share `isSpinning`, so a refresh can't enable the
 * button halfway.
 */
import {
  type ArcadeMe,
  type Face,
  otherPays,
  type SlotSpin,
  slotStakes,
  threeAlike,
} from '../../../../records/leisure/arcade.ts';
import { once } from '../../../core/backend.ts';
import { confetti } from '../../../core/confetti.ts';
import { toast } from '../../../core/message.ts';
import { sfx } from '../../../core/sounds.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { buzz } from '../../../shared/buzz.ts';
import { el } from '../../../shared/elements.ts';
import { counted } from '../../../shared/format.ts';
import { pause } from '../play-window.ts';
import { faceOf } from './faces.ts';
import { gameBalance } from './game-balance.ts';
import { gameBox } from './game-box.ts';
import { makeReel } from './reel.ts';
import { playNext, stakeChoice } from './stake.ts';
import { playedToday } from './today.ts';

/** Milliseconds between the stops of two reels. */
const STOP_INTERVAL_MS = 380;
/**
 * Smallest multiplier with confetti and the big celebration. A win at ×19 gets the sound, the
 * marked reels and the toast.
 */
const JACKPOT_FACTOR = 20;

export function luckySlots() {
  const { box, scene, buttons, say, celebrate, clear } = gameBox('🎰 Lucky Divo slots');
  scene.classList.add('neon');
  const reels = [makeReel('bull'), makeReel('bull'), makeReel('bull')];
  const machine = el('div', 'cslots');
  const windows = el('div');
  windows.append(...reels.map(({ window }) => window));
  machine.append(windows, payTable());
  scene.append(machine);
  const balance = gameBalance();
  const stake = stakeChoice(slotStakes.stakes);
  buttons.before(stake.choice);
  const button = v3Btn(buttons, 'Spin', spin);
  let isSpinning = false;

  async function spin() {
    const bet = stake.chosen();
    isSpinning = button.disabled = true;
    balance.hold();
    clear();
    for (const { turn } of reels) turn();
    try {
      // The stake leaves the displayed balance only after this answer, so a refused bet doesn't
      // move it.
      const answer = await playNext(() => once('empire_slot', { p_bet: bet }));
      balance.move(-bet);
      await stopAll(answer.reels);
      // Must come before `show`. This path leaves the button to the next `refresh`, which would
      // keep it disabled while the flag is set.
      isSpinning = false;
      show(answer);
    } catch (error) {
      for (const { halt } of reels) halt();
      toast(cErr(error));
      sfx('bear');
      // No `playedToday` follows a failure, so the button is enabled here.
      isSpinning = button.disabled = false;
    }
    void balance.settle();
  }

  // Starts the stops 380, 760 and 1140 ms after the answer. They are collected instead of awaited
  // in the loop, so a reel that is still slowing down doesn't delay the next.
  async function stopAll(faces: Face[]) {
    const stopped = [];
    for (const [index, { stop }] of reels.entries()) {
      await pause(STOP_INTERVAL_MS);
      stopped.push(stop(faces[index] as Face));
      sfx('click');
      buzz(20);
    }
    await Promise.all(stopped);
  }

  function show({ reels: faces, left, win, mult }: SlotSpin) {
    balance.move(win);
    // The answer counts spins left, the cache spins made. With a limit of 50 and 12 left, 38 is
    // stored.
    playedToday({ spins: slotStakes.aDay - left });
    if (!win) return sfx('bear');
    sfx('cash');
    // Finds the repeated face: in A, B, B the last B has index 2 but first occurs at 1. Three
    // different faces give the bull.
    const most = faces.find((face, index) => faces.indexOf(face) !== index) ?? 'bull';
    // At multiplier 1 the bull counts even beside a pair: in bull, A, A only the bull is marked.
    const counts = mult === 1 ? 'bull' : most;
    for (const [index, { window }] of reels.entries())
      window.classList.toggle('won', faces[index] === counts);
    toast(`🎰 You won ${coins(win)}!`);
    if (mult < JACKPOT_FACTOR) return;
    confetti();
    celebrate('🎰', `+${coins(win)}`);
  }

  return {
    box,
    refresh({ spins }: ArcadeMe) {
      const left = slotStakes.aDay - spins;
      say(`${counted(left, 'spin')} left today`);
      button.disabled = isSpinning || left <= 0;
    },
  };
}

function payTable() {
  const table = el('div', 'cpays');
  for (const [face, pays] of Object.entries(threeAlike) as [Face, number][]) {
    const line = el('span');
    line.append(faceOf(face), el('b', null, `×${pays}`));
    table.append(line);
  }
  table.append(
    el(
      'small',
      null,
      `Three alike pay this · two bulls ×${otherPays.bulls} · one bull ×${otherPays.bull} · any pair ×${otherPays.pair}`,
    ),
  );
  return table;
}
