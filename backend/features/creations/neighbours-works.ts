import { encodeFunctionData, type Hex, parseEther } from 'viem';
import { CreationsAbi, NftMarketAbi } from '../../../contracts/abi.ts';
import { type CreationData, KIND_ON_CHAIN, type WorkKind } from '../../../records/creations/creation.ts';
import { forCard } from '../../../records/creations/readers.ts';
import finished from '../../content/creations/finished.json' with { type: 'json' };
import { everyWithContext, type ServerContext } from '../../define.ts';

type Work = (typeof finished)[number];

/** Lists works of AI players one by one, so that the market isn't empty. The city keeps the price. */
export const neighboursWorks = everyWithContext(5, async (context) => {
  if (!context.chain.gallery) return;
  const makers = finished.map(({ by }) => `@${by}`);
  const existing = await context.atomic(
    (call) => call.all<{ handle: string; works: string[] }>`select handle,
        array(select name from creations where creator = players.id and token is not null) as works
      from players where handle = any(${makers})`,
  );
  const worksOf = new Map(existing.map(({ handle, works }) => [handle, works]));
  const next = finished.find(({ by, name }) => worksOf.get(`@${by}`)?.includes(name) === false);
  if (next) await mintAndList(context, next);
});

/** Mints and lists a work. Continues where an interrupted run has stopped. */
async function mintAndList(context: ServerContext, work: Work) {
  const id = await draftOf(context, work);
  const { chain, settings } = context;
  const { creations, market } = chain.gallery ?? {};
  if (!id || !creations || !market) return;
  const contract = { address: settings.creations as Hex, abi: CreationsAbi } as const;
  const tokenOf = () =>
    chain.client.readContract({ ...contract, functionName: 'tokenOf', args: [creations.owner, BigInt(id)] });
  if (!(await tokenOf())) {
    const args = [BigInt(id), KIND_ON_CHAIN[work.kind as WorkKind], 0n] as const;
    await creations.send(encodeFunctionData({ abi: CreationsAbi, functionName: 'create', args }));
  }
  const token = await tokenOf();
  if (work.korl) {
    const allowed = [creations.owner, settings.creationMarket as Hex] as const;
    if (
      !(await chain.client.readContract({ ...contract, functionName: 'isApprovedForAll', args: allowed }))
    ) {
      const args = [allowed[1], true] as const;
      await creations.send(
        encodeFunctionData({ abi: CreationsAbi, functionName: 'setApprovalForAll', args }),
      );
    }
    const args = [contract.address, token, parseEther(String(work.korl))] as const;
    await market.send(encodeFunctionData({ abi: NftMarketAbi, functionName: 'list', args }));
  }
  await context.atomic(
    (call) =>
      call.all`update creations set token = ${Number(token)}, shown_at = ${call.now} where id = ${id}`,
  );
  await chain.catchUp();
}

function draftOf({ atomic }: ServerContext, { by, name, about, kind, data, picture }: Work) {
  return atomic(async (call) => {
    const handle = `@${by}`;
    const existing = await call.one<{ id: number }>`select creations.id from creations
      join players on players.id = creator where handle = ${handle} and name = ${name}`;
    const work =
      existing ??
      (await call.one<{
        id: number;
      }>`insert into creations (creator, kind, name, about, data, card, picture, made_at)
        select id, ${kind}, ${name}, ${about}, ${data}, ${forCard(data as CreationData)}, ${picture}, ${call.now} from players
        where handle = ${handle} returning id`);
    return Number(work?.id ?? 0);
  });
}
