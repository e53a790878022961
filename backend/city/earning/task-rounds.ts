import { TASKS_AT_A_TIME, type Task, tasks } from '../../content/town/tasks.ts';
import { seededDice, shuffled } from '../founding/dice.ts';

/** Rounds until the tasks are shuffled again. */
const ROUNDS_PER_SHUFFLE = 6;

/** Tasks from `begun` only come back if nothing else is left. */
export function tasksIn(round: number, begun: ReadonlySet<string>) {
  let queue = shuffled<Task>(tasks, seededDice(Math.floor(round / ROUNDS_PER_SHUFFLE)));
  for (let earlier = round % ROUNDS_PER_SHUFFLE; earlier > 0; earlier--) {
    const drawn = draw(queue);
    queue = [...queue.filter((task) => !drawn.includes(task)), ...drawn];
  }
  const isNew = ({ title }: Task) => !begun.has(title);
  return draw([...queue.filter(isNew), ...queue.filter((task) => !isNew(task))]);
}

/** Half of them are rides. No two share a corner, so that a tap there is unambiguous. */
function draw(queue: Task[]) {
  const drawn: Task[] = [];
  const usedCorners = new Set<string>();
  for (const isRide of [true, false]) {
    const most = drawn.length + TASKS_AT_A_TIME / 2;
    for (const task of queue) {
      const ends = task.to ? [task.from, task.to] : [task.from];
      if (drawn.length === most) break;
      if (Boolean(task.to) !== isRide || ends.some((corner) => usedCorners.has(corner))) continue;
      drawn.push(task);
      for (const corner of ends) usedCorners.add(corner);
    }
  }
  return drawn;
}
