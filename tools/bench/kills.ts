import { killWhileTrading } from '../../backend/testing/trials/kill-trial.ts';

/** Kills the server repeatedly while it writes. */
export async function kills() {
  const { answers, wrong } = await killWhileTrading(50);
  console.log(`${answers} trades answered before 50 kills, ${wrong.length} lost or half done`);
  for (const line of wrong) console.log(line);
}
