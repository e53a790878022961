import { confetti } from '../../../core/confetti.ts';
import { toast } from '../../../core/message.ts';
import { GE } from '../../../core/wallet/provider.ts';
import { v3Call } from '../../../core/wallet/reads.ts';
import { hex64 } from '../../../shared/wei.ts';
import { allow, sendUntil } from '../../wallet/transactions.ts';
import { dealOnChain } from './chain-deal.ts';
import { DEED, dLoad, myWallet } from './deed-state.ts';
import { type MarketCall, mktTx } from './nft-market.ts';

/**
 * Sends a call about a deed: `needWei` is the $KORL that it takes, `valWei` the AVAX. Resolves once the city knows what came
 * of it; with null when nothing was done, and the player has been told why.
 */
export async function dSend(
  data: string,
  button: HTMLButtonElement | null,
  success: string,
  needWei?: bigint | null,
  valWei?: bigint | null,
) {
  const contract = DEED.d?.contract ?? '';
  // Whatever pays nothing is for the holder alone, but for taking back one's own offer.
  const isHolders = !needWei && !valWei && !data.startsWith('0xef706adf');
  return dealOnChain({
    data,
    button,
    success,
    refusal: whyNot(contract, data, needWei),
    ...(isHolders && { holder: myWallet() }),
    ...((needWei || valWei) && { bought: { thing: 'deed', use: 'own the building in the game' } }),
    async prepare(from) {
      const trade = mktTx(contract, data);
      const call = trade && 'to' in trade ? trade : { to: contract, data };
      if ('nft' in call) await mktPrep(from, contract, call, needWei);
      return { to: call.to, data: call.data, ...(valWei && { value: `0x${valWei.toString(16)}` }) };
    },
    isDone: (from) => isDone(data, from),
    follow: 'zezo-deeds',
    celebrate: () => /Bought|yours/.test(success) && confetti(),
    readAgain: () => dLoad(true),
  });
}

function whyNot(contract: string, data: string, needWei?: bigint | null) {
  if (!contract) return 'The deeds open as soon as the contract is live.';
  if (!GE()) return 'Open Korl Zezo in your wallet app (MetaMask, Core, Rabby) to trade deeds.';
  const trade = mktTx(contract, data);
  if (trade && 'closed' in trade) return 'Trading deeds in the new $KORL opens in a moment. Try again soon.';
  return !trade && needWei ? 'Deeds are sold in AVAX now.' : '';
}

/** Has the market allowed to take what the trade needs: the token, or some $KORL. */
export async function mktPrep(
  from: string,
  contract: string,
  { to, nft }: MarketCall,
  needWei?: bigint | null,
) {
  const isAllowed = async () => BigInt(await v3Call(contract, `0xe985e9c5${hex64(from)}${hex64(to)}`)) > 0n;
  if (nft && !(await isAllowed())) {
    toast('Step 1: allow the KORLAN market to move this NFT when it sells…');
    await sendUntil({ from, to: contract, data: `0xa22cb465${hex64(to)}${hex64(1)}` }, isAllowed);
  }
  if (needWei)
    await allow(from, to, needWei, () => toast('Step 1 of 2: allow the KORLAN market to use this $KORL…'));
}

/** Whether the chain shows what a call was to do. Wallets don't always tell that they have sent it. */
async function isDone(data: string, from: string) {
  const [token = 0n, amount = 0n] = words(data.slice(10));
  const deeds = DEED.d?.contract ?? '';
  const market = SETTINGS.nftMarket;
  const thing = `${hex64(deeds)}${hex64(token)}`;
  const isMine = async () =>
    words((await v3Call(deeds, `0x6352211e${hex64(token)}`)).slice(2))[0] === BigInt(from);
  const price = async () => words((await v3Call(market, `0x0007df30${thing}`)).slice(2))[1];
  const offer = async () => words((await v3Call(market, `0xd3f494cc${thing}${hex64(from)}`)).slice(2))[0];
  switch (data.slice(2, 10)) {
    case '08567145':
      return (await price()) === amount;
    case 'bf5a4dd3':
      return (await price()) === 0n;
    case '05b7cdd3':
      return (await offer()) === amount;
    case 'ef706adf':
      return (await offer()) === 0n;
    case '9589d7b9':
      return !(await isMine());
    default:
      return isMine();
  }
}

function words(hex: string) {
  return (hex.match(/.{64}/g) ?? []).map((word) => BigInt(`0x${word}`));
}
