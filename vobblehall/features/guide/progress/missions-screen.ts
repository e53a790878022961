import type { DailyMission, DailyMissions } from '../../../../records/guide/missions.ts';
import { HOUR } from '../../../../records/time.ts';
import { rpc } from '../../../core/backend.ts';
import { confetti } from '../../../core/confetti.ts';
import { zezoAct } from '../../../map/sync/actions.ts';
import { cachedAnswer } from '../../../panel/answers.ts';
import { coins } from '../../../panel/coins.ts';
import { barOf, v3Box, v3Btn, v3Head } from '../../../panel/kit.ts';
import { cityNow } from '../../../shared/city-clock.ts';
import { el } from '../../../shared/elements.ts';
import { pts } from '../../../shared/format.ts';
import { iconOf, v4Go } from './mission-targets.ts';

const MSN = cachedAnswer('missions', () => rpc('empire_missions'), { withCity: true });

export function screen(body: HTMLElement) {
  v3Head(body, '🎯 Daily missions', '3 new missions every day');
  MSN.show(body, (missions) => show(body, missions), 'Loading…');
}

function show(body: HTMLElement, { list, bonus, bonus_claimed, resets }: DailyMissions) {
  const claimed = list.filter((mission) => mission.claimed).length;
  const box = v3Box(body, "Today's missions");
  const hours = Math.max(1, Math.round((Date.parse(resets) - cityNow()) / HOUR));
  const rows = el('ul', 'caims');
  rows.append(...list.map(rowOf));
  box.append(el('small', null, `${claimed} / ${list.length} claimed`), rows);

  const reward = v3Box(body, '🎁 All 3 done', 'rich');
  reward.append(el('p', 'gold', `+${coins(bonus)} bonus`));
  if (bonus_claimed) reward.append(el('small', 'up', '✓ Claimed'));
  else {
    const isReady = claimed === list.length;
    const press = async (button: HTMLButtonElement) => {
      if (await claim('all3', `🎁 +${coins(bonus)}!`, button)) confetti();
    };
    v3Btn(reward, 'Claim', press, isReady ? 'coin' : 'ghost').disabled = !isReady;
  }
  body.append(el('small', null, `New missions in ${hours} h.`));
}

function rowOf({ code, name, progress, goal, reward, claimed }: DailyMission) {
  const row = el('li', claimed ? 'd' : null);
  const text = el('div');
  const fraction = goal > 1 ? `${pts(progress)} / ${pts(goal)} · ` : '';
  text.append(el('b', null, name), el('small', null, `${fraction}+${coins(reward)}`), barOf(progress, goal));
  row.append(el('i', null, iconOf(code)), text);
  if (claimed) row.append(el('em', 'up', '✓'));
  else if (progress >= goal)
    v3Btn(row, 'Claim', (button) => claim(code, `🎯 +${coins(reward)}`, button), 'coin');
  else v3Btn(row, 'Go', () => v4Go(code), 'ghost');
  return row;
}

function claim(p_code: string, text: string, button: HTMLButtonElement) {
  const onSuccess = () => {
    MSN.update((missions) => {
      const mission = missions.list.find(({ code }) => code === p_code);
      if (mission) mission.claimed = true;
      else missions.bonus_claimed = true;
    });
    return text;
  };
  return zezoAct('empire_mission_claim', { p_code }, onSuccess, button);
}
