import { killWhileHiring } from '../../backend/testing/trials/hire-trial.ts';

const KILLS = 20;

/** Whether every paid adviser answers exactly once, although the server is killed repeatedly. */
export async function hires() {
  const { hired, faults } = await killWhileHiring(KILLS);
  console.log(`  ${hired} hires during ${KILLS} kills, ${faults} faults`);
}
