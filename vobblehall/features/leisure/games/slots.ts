import { type Face, type SlotSpin, slotStakes, threeAlike } from '../../../../records/leisure/arcade.ts';
import { once } from '../../../core/backend.ts';
import { confetti } from '../../../core/confetti.ts';
import { sfx } from '../../../core/sounds.ts';
import { cErr } from '../../../map/sync/action-errors.ts';
import { coins } from '../../../panel/coins.ts';
import { v3Btn } from '../../../panel/kit.ts';
import { buzz } from '../../../shared/buzz.ts';
import { el } from '../../../shared/elements.ts';
import { counted } from '../../../shared/format.ts';
import { pause, playWindow } from '../play-window.ts';
import { faceOf } from './faces.ts';
import { showBalance } from './purse.ts';
import { makeReel } from './reel.ts';
import { playNext, stakeChoice } from './stake.ts';
import { playedToday, TODAY } from './today.ts';

/** Milliseconds between the stops of two reels. The last one takes longer if the first two match. */
const BETWEEN = 380;
const EXCITING = 900;
const GREAT = 20;

export function playSlots() {
  const { scene, buttons, wayOut, run, say, tell, celebrate } = playWindow('Lucky Divo');
  scene.classList.add('neon');
  const machine = el('div', 'cslots');
  const reels = [makeReel('bull'), makeReel('bull'), makeReel('bull')];
  const windows = el('div');
  windows.append(...reels.map(({ window }) => window));
  machine.append(el('h3', null, 'Lucky Divo'), windows, payTable());
  scene.append(machine);
  const purse = showBalance(scene);
  const stake = stakeChoice(slotStakes.stakes);
  v3Btn(buttons, 'Spin', spin);
  wayOut();
  buttons.before(stake.choice);
  tellLeft(slotStakes.aDay - (TODAY.d?.spins ?? 0));

  function tellLeft(left: number) {
    say(`${counted(left, 'spin')} left today`);
  }

  async function spin() {
    const bet = stake.chosen();
    run(true);
    purse.hold();
    scene.querySelector('.cprize')?.remove();
    for (const { turn } of reels) turn();
    try {
      const answer = await playNext(() => once('empire_slot', { p_bet: bet }));
      purse.move(-bet);
      await stopAll(answer.reels);
      show(answer, bet);
    } catch (error) {
      for (const { halt } of reels) halt();
      tell(cErr(error));
      sfx('bear');
    }
    void purse.settle();
    run(false);
  }

  async function stopAll(faces: Face[]) {
    for (const [index, reel] of reels.entries()) {
      const isExciting = index === 2 && faces[0] === faces[1];
      await pause(isExciting ? EXCITING : BETWEEN);
      await reel.stop(faces[index] as Face);
      sfx('click');
      buzz(20);
    }
  }

  function show({ reels: faces, left, win, mult }: SlotSpin, bet: number) {
    playedToday({ spins: slotStakes.aDay - left });
    tellLeft(left);
    purse.move(win);
    if (!win) return sfx('bear');
    if (win <= bet) {
      say(win < bet ? `${coins(win)} of ${coins(bet)} came back.` : 'Your stake came back.');
      return;
    }
    sfx('cash');
    const most = faces.find((face, index) => faces.indexOf(face) !== index) ?? 'bull';
    const counts = mult === 1 ? 'bull' : most;
    for (const [index, { window }] of reels.entries())
      window.classList.toggle('won', faces[index] === counts);
    tell(`🎰 You won ${coins(win)}!`);
    if (mult < GREAT) return;
    confetti();
    celebrate('🎰', `+${coins(win)}`);
  }
}

function payTable() {
  const table = el('div', 'cpays');
  for (const [face, pays] of Object.entries(threeAlike) as [Face, number][]) {
    const line = el('span');
    line.append(faceOf(face), el('b', null, `×${pays}`));
    table.append(line);
  }
  table.append(el('small', null, 'Three alike pay this · two bulls ×3 · one bull ×1 · any pair ×0.5'));
  return table;
}
