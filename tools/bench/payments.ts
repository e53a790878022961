import { killWhilePaying } from '../../backend/testing/trials/payment-trial.ts';

/** Kills the server repeatedly while players pay in $KORL, AVAX and ETH. */
export async function payments() {
  const kills = 30;
  const { payments, credits, open } = await killWhilePaying(kills);
  console.log(`${payments} payments during ${kills} kills, ${credits} credits, ${open} swaps left undone`);
}
