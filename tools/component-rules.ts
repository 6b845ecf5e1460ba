// What check-habits.ts reads from components as text.
import { readFileSync } from 'node:fs';
import path from 'node:path';
import ts from 'typescript';

const BUBBLING =
  /^(change|(before)?input|(dbl|aux)?click|contextmenu|submit|reset|select|cancel|scroll(end)?|wheel|focus(in|out)|drop|copy|cut|paste|(key|pointer|mouse|touch|drag|composition|transition|animation)[a-z]*)$/;

/** Whether the browser sends an event of this name from an element to all round it. */
export const isEventThatBubbles = (name: string): boolean => BUBBLING.test(name);

/** The names of our own directives in a template or a selector. */
export const namedDirectives = (text: string): string[] =>
  [...text.matchAll(/[\s[](pellu[A-Z]\w*)/g)].map(([, name]) => name!);

/** A component's template, and the list of what it may use. */
export function templateOf(
  component: ts.ClassDeclaration,
): { text: string; imports: ts.Expression | undefined } | null {
  const [given] = (ts.getDecorators(component) ?? []).flatMap(({ expression }) =>
    ts.isCallExpression(expression) ? expression.arguments : [],
  );
  if (!given || !ts.isObjectLiteralExpression(given)) return null;
  const valueOf = (key: string): ts.Expression | undefined =>
    given.properties.find(
      (property): property is ts.PropertyAssignment =>
        ts.isPropertyAssignment(property) && property.name.getText() === key,
    )?.initializer;
  const file = valueOf('templateUrl');
  const text =
    file && ts.isStringLiteralLike(file)
      ? readFileSync(path.join(path.dirname(component.getSourceFile().fileName), file.text), 'utf8')
      : valueOf('template')?.getText();
  return text === undefined ? null : { text, imports: valueOf('imports') };
}
