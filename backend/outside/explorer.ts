import { amount, inWords } from '../../contracts/in-words.ts';
import type { PublicSettings } from '../../settings.ts';
import type { Chain } from '../define.ts';
import type { Routes } from '../http/http.ts';
import { escapeHtml, smallPage } from '../http/small-page.ts';

function facts(rows: [name: string, value: string][]) {
  return rows
    .map(
      ([name, value]) => `<div class="ckv"><span>${escapeHtml(name)}</span><b>${escapeHtml(value)}</b></div>`,
    )
    .join('');
}

/** Stands in for the chain's explorer. Describes transactions in words. */
export function explorer({ client }: Chain, settings: PublicSettings): Routes {
  return {
    async 'GET /outside/explorer/tx/*'({ rest }) {
      const hash = `0x${rest.replace(/^0x/, '')}` as const;
      const isHash = /^0x[\da-f]{64}$/i.test(hash);
      const receipt = isHash && (await client.getTransactionReceipt({ hash }).catch(() => undefined));
      if (!receipt) {
        const nothing = '<h1>No such transaction</h1><p>The city’s test chain has never seen it.</p>';
        return { ...smallPage('No such transaction', `<div class="cbox">${nothing}</div>`), status: 404 };
      }
      const { from, to, input: data, value } = await client.getTransaction({ hash });
      const block = await client.getBlock({ blockNumber: receipt.blockNumber });
      const { title, rows } = inWords({ from, to, data, value: `0x${value.toString(16)}` }, settings);
      const fee = receipt.gasUsed * receipt.effectiveGasPrice;
      const more: typeof rows = [
        ['Status', receipt.status === 'success' ? 'Confirmed' : 'Failed'],
        ['Time', new Date(Number(block.timestamp) * 1000).toUTCString()],
        ['Block', String(receipt.blockNumber)],
        ['Fee', `${amount(fee, 6)} AVAX`],
      ];
      return smallPage(
        title,
        `<div class="cbox">
          <h1>${escapeHtml(title)}</h1>
          <p>On the city’s test chain, whose coins are play money.</p>
          ${facts([...more, ...rows])}
          <small>From</small>
          <pre>${escapeHtml(from)}</pre>
          <small>Transaction</small>
          <pre>${escapeHtml(hash)}</pre>
        </div>`,
      );
    },
  };
}
