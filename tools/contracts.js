import fs from 'node:fs';
import { formatAbi } from 'abitype';
import solc from 'solc';
import { toFunctionSelector } from 'viem';

const folder = new URL('../contracts/', import.meta.url);
const packages = new URL('../node_modules/', import.meta.url);

/** Returns the contents of `abi.ts`, with the selectors of all functions, and of `bytecode.json`. */
export function compile() {
  const names = fs.readdirSync(folder).filter((name) => name.endsWith('.sol'));
  const sources = Object.fromEntries(
    names.map((name) => [name, { content: fs.readFileSync(new URL(name, folder), 'utf8') }]),
  );
  const settings = {
    evmVersion: 'cancun',
    optimizer: { enabled: true, runs: 200 },
    metadata: { appendCBOR: false },
    outputSelection: { '*': { '*': ['abi', 'evm.bytecode.object'] } },
  };
  const input = JSON.stringify({ language: 'Solidity', sources, settings });
  const output = JSON.parse(solc.compile(input, { import: readPackage }));
  /** @type {{ formattedMessage: string }[]} */
  const problems = output.errors ?? [];
  if (problems.length) throw new Error(problems.map((problem) => problem.formattedMessage).join('\n'));
  const contracts = names
    .flatMap((name) => Object.entries(output.contracts[name] ?? {}))
    .filter(([, contract]) => contract.evm.bytecode.object);
  const bytecode = Object.fromEntries(
    contracts.map(([name, contract]) => [name, `0x${contract.evm.bytecode.object}`]),
  );
  return {
    'abi.ts': [
      '// Written by `npm run contracts`.',
      "import { parseAbi } from 'viem';",
      ...contracts.map(([name, contract]) => abiOf(name, contract.abi)),
    ].join('\n\n'),
    'bytecode.json': JSON.stringify(bytecode, null, 1),
  };
}

/**
 * @param {string} name
 * @param {import('viem').Abi} abi
 */
function abiOf(name, abi) {
  const lines = formatAbi(abi).filter((line) => !/^(fallback|receive)/.test(line));
  const selector = (/** @type {string} */ line) =>
    line.startsWith('function ') ? ` // ${toFunctionSelector(line)}` : '';
  const list = lines.map((line) => `  '${line}',${selector(line)}`).join('\n');
  return `export const ${name}Abi = /* @__PURE__ */ parseAbi([\n${list}\n]);`;
}

/** @param {string} name */
function readPackage(name) {
  return { contents: fs.readFileSync(new URL(name, packages), 'utf8') };
}

if (process.argv[1] === new URL(import.meta.url).pathname) {
  for (const [name, text] of Object.entries(compile())) fs.writeFileSync(new URL(name, folder), `${text}\n`);
}
