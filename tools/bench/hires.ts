import { killWhileHiring } from '../../backend/testing/trials/hire-trial.ts';

const KILLS = 20;

/** Whether everybody who has paid an adviser gets one answer from a server that is killed meanwhile. */
export async function hires() {
  const { hired, faults } = await killWhileHiring(KILLS);
  console.log(`  ${hired} hires during ${KILLS} kills, ${faults} faults`);
}
