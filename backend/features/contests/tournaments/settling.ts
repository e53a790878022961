/** Records the contract's payments to winners, and refunds to players. */
import { TournamentsAbi } from '../../../../contracts/abi.ts';
import type { Deal } from '../../../on-chain.ts';
import { onChain } from '../../../on-chain.ts';

interface PaidPrize {
  tournament: bigint;
  wallet: string;
  tx: string;
}

export const tournamentPrize = onChain('tournaments', TournamentsAbi, 'PaidOut', (event) =>
  settled({ ...event.args, wallet: event.args.winner, tx: event.transactionHash }),
);

export const tournamentRefund = onChain('tournaments', TournamentsAbi, 'Refunded', (event) =>
  settled({ ...event.args, wallet: event.args.player, tx: event.transactionHash }),
);

function settled({ tournament, wallet, tx }: PaidPrize): Deal {
  return async (call) => {
    const entry = await call.one`update tournament_entries set settled_tx = ${tx}
      where tournament = ${String(tournament)}::numeric and wallet = ${wallet.toLowerCase()} returning wallet`;
    // The event is retried if the entry itself isn't processed yet.
    if (!entry) throw new Error(`Nobody has entered tournament ${tournament} with ${wallet} yet`);
    return 'settled';
  };
}
