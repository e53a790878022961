import { TCMD } from './commands/commands.ts';
import { tl } from './output.ts';

const history: string[] = [];
/** The position in the history, or its length for new input. */
let place = 0;

export async function termRun(typed: string) {
  const line = typed.trim();
  if (!line) return;
  place = history.push(line);
  tl(`KORL> ${line}`, 'cmd');
  const [word = '', ...words] = line.split(/\s+/);
  const name = word.toLowerCase();
  const command = TCMD.get(name);
  if (!command) return tl(`Unknown command: ${name}. Type help.`, 'bad');
  try {
    const answer = command(words);
    if (answer instanceof Promise)
      await answer.catch(() => tl("The server can't be reached right now.", 'bad'));
  } catch {
    tl('Something went wrong.', 'bad');
  }
}

/** Returns an earlier or later command. Empty after the newest one, and undefined if there is no history. */
export function stepThrough(steps: -1 | 1) {
  if (!history.length) return;
  place = Math.min(history.length, Math.max(0, place + steps));
  return history[place] ?? '';
}
