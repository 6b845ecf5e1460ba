import { createHash, randomBytes } from 'node:crypto';
import { text, type UnknownRecord } from '@vantelle/design-format';

export interface Customer {
  id: string;
  name: string;
}

interface SignIn {
  customer: Customer;
  challenge: string;
  redirect: string;
}

const secret = (kind: string): string => kind + randomBytes(16).toString('base64url');

/** Who may ask the stand-in of the web shop. Codes and refresh tokens work once each. */
export class ShopCustomers {
  readonly #codes = new Map<string, SignIn>();
  readonly #access = new Map<string, Customer>();
  readonly #refresh = new Map<string, Customer>();

  /** The code with which the application can finish this sign-in. */
  allow(signIn: SignIn): string {
    const code = secret('code_');
    this.#codes.set(code, signIn);
    return code;
  }

  /** What a token request is granted; null when it proves nothing. */
  grant(asked: UnknownRecord): object | null {
    const customer = asked.grant_type === 'refresh_token' ? this.#renewing(asked) : this.#signingIn(asked);
    if (!customer) return null;
    const access_token = secret('acc_');
    const refresh_token = secret('ref_');
    this.#access.set(access_token, customer);
    this.#refresh.set(refresh_token, customer);
    return { ok: true, access_token, refresh_token, expires_in: 3600, account: customer };
  }

  knows = (bearer: string): boolean => this.#access.has(bearer);

  leave = (bearer: string): boolean => this.#access.delete(bearer);

  /** Every access token runs out. */
  expire(): void {
    this.#access.clear();
  }

  /** Every connection is removed on the shop. */
  disconnectAll(): void {
    this.expire();
    this.#refresh.clear();
  }

  #renewing({ refresh_token }: UnknownRecord): Customer | undefined {
    const customer = this.#refresh.get(text(refresh_token));
    this.#refresh.delete(text(refresh_token));
    return customer;
  }

  #signingIn({ code, code_verifier, redirect_uri }: UnknownRecord): Customer | null {
    const signIn = this.#codes.get(text(code));
    this.#codes.delete(text(code));
    const proof = createHash('sha256').update(text(code_verifier)).digest('base64url');
    return signIn?.challenge === proof && signIn.redirect === redirect_uri ? signIn.customer : null;
  }
}
