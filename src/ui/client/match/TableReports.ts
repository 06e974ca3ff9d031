import { Config } from '../../../common/Config';
import { list } from '../../../common/json/kinds';
import { MAX_REPORT } from '../../../common/tableRules';
import type { RoundState } from '../../../core/model/RoundState';
import type { RoundStateSerialized } from '../../../core/object/RoundStateSerialized';
import { AppError } from '../../../core/utils/AppError';
import * as ConventionUtils from '../../../core/utils/ConventionUtils';
import * as StateUtils from '../../../core/utils/StateUtils';
import { cutText } from '../../../core/utils/StringUtils';
import * as GameSpecialsTools from '../../../modules/game/GameSpecialsTools';
import { ReportData } from '../../../modules/persistence/data/ReportData';
import { StorageKey } from '../../../modules/persistence/StorageKey';
import type { StorageProxy } from '../../../modules/persistence/StorageProxy';
import { reportName, reportPath } from '../../../modules/report/reportName';
import { join } from '../../../modules/utils/join';
import { postTwoWays } from '../../../platform/http';
import { insist } from '../../../platform/insist';
import { httpAddress } from '../../api/addresses';
import { Outbox } from '../Outbox';
import type { UserType } from '../UserType';
import type { MatchModel } from './MatchModel';

interface TableReportsInput {
  readonly match: Pick<MatchModel, 'roomId' | 'values' | 'deliver'>;
  readonly user: UserType;
  readonly round: RoundState;
  readonly isConnected: boolean;
  readonly storage: Pick<StorageProxy, 'api'>;
}

/**
 * Sends the user's problem reports about online tables. Each report contains the table and the deal from the
 * moment when it was written. Reports are stored until the server has received or refused them.
 */
export class TableReports {
  readonly #input: TableReportsInput;
  readonly #unsent: Outbox<ReportData>;

  constructor(input: TableReportsInput) {
    this.#input = input;
    const storageApi = input.storage.api(StorageKey.KEY_REPORTS, list(ReportData));
    this.#unsent = new Outbox(join({ tell: this.#tell, storageApi }, input));
  }

  readonly send = (description: string): void => void this.#unsent.add(this.#describe(description));

  /** The deal at the table as the user sees it, or `null` if there is none. */
  get #deal(): RoundStateSerialized | null {
    const { round } = this.#input;
    return round.isDummy ? null : StateUtils.serialize(round);
  }

  #describe(description: string): ReportData {
    const { match, user } = this.#input;
    const { convention, league, gameSpecials, longMissingMargin } = match.values;
    return {
      name: reportName(description),
      description: cutText(description, MAX_REPORT),
      game: {
        id: 'REPORT',
        history: [],
        round: this.#deal,
        convention: ConventionUtils.serializeConvention(convention),
      },
      settings: {},
      currentScreen: 'CLIENT_MATCH',
      player: user.id === null ? undefined : { id: user.id, username: user.username },
      table:
        match.roomId === undefined
          ? undefined
          : {
              id: match.roomId,
              league,
              gameSpecials: GameSpecialsTools.serialize(gameSpecials),
              longMissingMargin,
            },
    };
  }

  /**
   * Sends a report. If its deal is still on the table, only the text is sent. The server then adds the deal
   * itself, because it knows more about the deal than this device.
   */
  readonly #tell = async (report: ReportData): Promise<void> => {
    const { match, user } = this.#input;
    const { player, table, game, description = '' } = report;
    const isSameDeal = match.roomId === table?.id && this.#deal?.round_num === game.round?.round_num;
    // The table's server adds the name of the current user, so this must still be the one who wrote the
    // report.
    const isThere = isSameDeal && user.id === player?.id;
    if (isThere && (await match.deliver({ type: 'REPORT', description }))) return;
    const url = httpAddress(Config.DATA_HOST_PROD, reportPath(report));
    const ask = (signal: AbortSignal) => postTwoWays(url, ReportData.write(report), signal);
    const { status, text } = await insist(ask, new AbortController().signal);
    if (FINAL_REFUSALS.includes(status)) console.warn('WARN: a report was refused', text);
    else if (status >= 400) throw new AppError(status, text);
  };
}

/**
 * HTTP status codes after which a report is not sent again. They include 507 (no space left on the server),
 * because that may last for months.
 */
const FINAL_REFUSALS: readonly number[] = [400, 403, 404, 413, 507];
