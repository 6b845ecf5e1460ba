// Part of npm run check: habits that the compilers let pass, and that made silent faults.
import path from 'node:path';
import ts from 'typescript';
import { isEventThatBubbles, namedDirectives, templateOf } from './component-rules.ts';

const ROOT = path.resolve(import.meta.dirname, '..');

/** One program for everything: the screens' settings understand the other parts, too. */
function readSources(): ts.Program {
  const read = (file: string): ts.ParsedCommandLine =>
    ts.getParsedCommandLineOfConfigFile(
      path.join(ROOT, file),
      { noEmit: true },
      {
        ...ts.sys,
        onUnRecoverableConfigFileDiagnostic: ({ messageText }) => {
          throw new Error(ts.flattenDiagnosticMessageText(messageText, '\n'));
        },
      },
    )!;
  const whole = read('tsconfig.json');
  const screens = read('app/screens/tsconfig.json');
  return ts.createProgram([...whole.fileNames, ...screens.fileNames], {
    ...screens.options,
    ...whole.options,
    experimentalDecorators: true,
  });
}

const isOurs = ({ isDeclarationFile, fileName }: ts.SourceFile): boolean =>
  !isDeclarationFile && !fileName.includes('/node_modules/') && /\.ts$/.test(fileName);

/** The optional parameters that a caller of this type fills, though whoever handed the function on didn't name them. */
function filledUnasked(given: ts.Expression, checker: ts.TypeChecker): string[] {
  if (!ts.isIdentifier(given) && !ts.isPropertyAccessExpression(given)) return [];
  const [signature, ...others] = checker.getTypeAtLocation(given).getCallSignatures();
  const wanted = checker.getContextualType(given);
  if (!signature || others.length > 0 || !wanted) return [];
  const callers = (wanted.isUnion() ? wanted.types : [wanted])
    .flatMap((type) => type.getCallSignatures())
    // A function that takes any other, such as a test's mock, calls it as it is meant.
    .filter(({ declaration }) => declaration !== signature.declaration);
  const isRest = ({ valueDeclaration }: ts.Symbol): boolean =>
    Boolean(valueDeclaration && ts.isParameter(valueDeclaration) && valueDeclaration.dotDotDotToken);
  const most = Math.max(
    0,
    ...callers.map(({ parameters }) => (parameters.some(isRest) ? 0 : parameters.length)),
  );
  return signature.parameters.slice(1, most).flatMap(({ name, valueDeclaration }) => {
    const isOptional =
      valueDeclaration &&
      ts.isParameter(valueDeclaration) &&
      (valueDeclaration.questionToken || valueDeclaration.initializer);
    return isOptional ? [name] : [];
  });
}

/** `elements.forEach(letGrow)` gives `letGrow` the element's number as its second argument, whatever that one means. */
function handedOn(call: ts.CallExpression, checker: ts.TypeChecker): string[] {
  const called = checker.getResolvedSignature(call)?.declaration;
  if (!called?.getSourceFile().isDeclarationFile) return [];
  return call.arguments.flatMap((given) => {
    const filled = filledUnasked(given, checker);
    const name = given.getText();
    return filled.length > 0
      ? [`${name} also gets ${filled.join(', ')} from this call. Write (one) => ${name}(one).`]
      : [];
  });
}

/** A function tells of a new value whenever what it reads was replaced, though the value itself stayed. */
function forgetsTooOften(call: ts.CallExpression): string[] {
  const [options] = call.arguments;
  if (call.expression.getText() !== 'linkedSignal' || !options || !ts.isObjectLiteralExpression(options))
    return [];
  const source = options.properties.find((one) => one.name?.getText() === 'source');
  const read = source && ts.isPropertyAssignment(source) && source.initializer;
  const isPartOnly = read && ts.isArrowFunction(read) && ts.isPropertyAccessExpression(read.body);
  return isPartOnly
    ? [
        `This begins anew with every change of ${read.body.expression.getText()}. Put the source into computed().`,
      ]
    : [];
}

/** The compiler lets any field through that a spread brings, misspelt ones too. */
const spreadsLiteral = (one: ts.SpreadAssignment): string[] =>
  ts.isObjectLiteralExpression(one.expression)
    ? ['Write these fields without `...{ }`: the compiler doesn’t check the names of those that are spread.']
    : [];

/** Where files of the library are read, what reads them, and what their paths begin with. */
const NEAR_LIBRARY = /^(?:packages\/vault\/src|app\/host|app\/exports)\/(?!.*\.test\.ts$)/;
const READERS =
  /(?:^|\.)(?:readFile(?:Sync)?|createReadStream|copyFile(?:Sync)?|openAsBlob)$|\b(?:fs|promises)\.open(?:Sync)?$/;
const LIBRARY = /(?:^|[.#])(?:library|vaultRoot|(?:vault|library)\.root|library\.absolute)$/i;
/** The types of paths, and of functions that make them. */
const PATH = /(?:^|=> )string(?: \| null| \| undefined)*$/;

/** What the name of a variable, a property or a function stands for. */
function meaningOf(name: ts.Node, checker: ts.TypeChecker): ts.Node | undefined {
  let symbol = checker.getSymbolAtLocation(name);
  if (symbol && symbol.flags & ts.SymbolFlags.Alias) symbol = checker.getAliasedSymbol(symbol);
  const declared = symbol?.valueDeclaration;
  if (!declared || !isOurs(declared.getSourceFile())) return undefined;
  if (ts.isFunctionLike(declared)) return 'body' in declared ? declared.body : undefined;
  if (ts.isVariableDeclaration(declared)) return declared.initializer;
  if (!ts.isPropertyDeclaration(declared)) return undefined;
  const maker = declared.parent.members.find(ts.isConstructorDeclaration)?.body?.statements;
  const isSet = (line: ts.Statement): boolean =>
    line.getText().startsWith(`this.${declared.name.getText()} =`);
  return declared.initializer ?? maker?.find(isSet);
}

/** Whether a path leads into the library's folder as far as its own file and the functions that make it tell. */
function isInLibrary(way: ts.Node, checker: ts.TypeChecker, seen = new Set<ts.Node>()): boolean {
  if (seen.has(way)) return false;
  seen.add(way);
  if (ts.isCallExpression(way) && /^libraryFile/.test(way.expression.getText())) return false;
  if (ts.isIdentifier(way) || ts.isPropertyAccessExpression(way)) {
    const isPath = PATH.test(checker.typeToString(checker.getTypeAtLocation(way)));
    const meaning = isPath && meaningOf(way, checker);
    if (isPath && LIBRARY.test(way.getText())) return true;
    if (meaning && isInLibrary(meaning, checker, seen)) return true;
  }
  return ts.forEachChild(way, (part) => isInLibrary(part, checker, seen)) ?? false;
}

/** Others may write in a library that is shared: a link there leads to a private file, and a pipe is waited for without end. */
function readsWhateverIsThere(call: ts.CallExpression, checker: ts.TypeChecker): string[] {
  const [file] = call.arguments;
  const isNear = NEAR_LIBRARY.test(path.relative(ROOT, call.getSourceFile().fileName).replaceAll('\\', '/'));
  return isNear && file && READERS.test(call.expression.getText()) && isInLibrary(file, checker)
    ? [
        'A link or a pipe may lie there. Read libraryFile(root, place) of @vantelle/vault/library-file, which refuses them.',
      ]
    : [];
}

/** The classes that a component imports, those in lists with a name included. */
function importedBy(list: ts.Expression | undefined, checker: ts.TypeChecker): ts.ClassDeclaration[] {
  if (!list) return [];
  if (ts.isAsExpression(list) || ts.isSatisfiesExpression(list)) return importedBy(list.expression, checker);
  if (ts.isSpreadElement(list)) return importedBy(list.expression, checker);
  if (ts.isArrayLiteralExpression(list)) return list.elements.flatMap((one) => importedBy(one, checker));
  let symbol = checker.getSymbolAtLocation(list);
  if (symbol && symbol.flags & ts.SymbolFlags.Alias) symbol = checker.getAliasedSymbol(symbol);
  const declared = symbol?.valueDeclaration;
  if (!declared) return [];
  if (ts.isClassDeclaration(declared)) return [declared];
  return ts.isVariableDeclaration(declared) ? importedBy(declared.initializer, checker) : [];
}

/** What is wrong with a component or directive that Angular doesn't tell. */
function inComponent(component: ts.ClassDeclaration, checker: ts.TypeChecker): string[] {
  const outputs = component.members.filter(
    (member): member is ts.PropertyDeclaration =>
      ts.isPropertyDeclaration(member) && /^(output|model)\b/.test(member.initializer?.getText() ?? ''),
  );
  const misnamed = outputs
    .map(({ name }) => name.getText())
    .filter(isEventThatBubbles)
    .map(
      (name) =>
        `its output "${name}" also tells the event of that name of every field inside. Name it otherwise.`,
    );
  const template = templateOf(component);
  if (!template) return misnamed;
  const known = new Set(
    importedBy(template.imports, checker).flatMap((imported) => [
      ...namedDirectives(ts.getDecorators(imported)?.[0]?.getText() ?? ''),
      ...imported.members.map((member) => member.name?.getText() ?? ''),
    ]),
  );
  const missing = new Set(namedDirectives(template.text).filter((name) => !known.has(name)));
  return [...misnamed, ...[...missing].map((name) => `its template uses ${name}, which it doesn't import.`)];
}

/** Tells of each such habit; true when there is none. */
export function habitsAreSound(): boolean {
  const program = readSources();
  const checker = program.getTypeChecker();
  let isSound = true;
  const tell = (node: ts.Node, problems: string[]): void => {
    for (const problem of problems) {
      const source = node.getSourceFile();
      const { line } = source.getLineAndCharacterOfPosition(node.getStart());
      console.error(`${path.relative(ROOT, source.fileName)}:${line + 1}: ${problem}`);
      isSound = false;
    }
  };
  const visit = (node: ts.Node): void => {
    if (ts.isCallExpression(node)) {
      const habits = [handedOn(node, checker), forgetsTooOften(node), readsWhateverIsThere(node, checker)];
      tell(node, habits.flat());
    }
    if (ts.isSpreadAssignment(node)) tell(node, spreadsLiteral(node));
    if (ts.isClassDeclaration(node) && ts.getDecorators(node)) tell(node, inComponent(node, checker));
    ts.forEachChild(node, visit);
  };
  for (const source of program.getSourceFiles()) if (isOurs(source)) visit(source);
  return isSound;
}
