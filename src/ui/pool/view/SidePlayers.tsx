import { View } from 'react-native';
import { groupStyles } from './groupStyles';
import type { SheetProps } from './SheetBox';
import { SheetColumn } from './SheetColumn';
import { SheetName } from './SheetName';

interface SidePlayersProps extends SheetProps {
  /** Height of a field for the whists against a neighbour, on the unscaled sheet. */
  readonly whistHeight: number;
  /** Height of the field for the whists against the opposite player, if there is one. */
  readonly crossHeight?: number;
}

/** The fields of West and East on the sheets for three and four players. */
export function SidePlayers({ sheet, whistHeight, crossHeight }: SidePlayersProps) {
  return (
    <View style={[groupStyles.layer, groupStyles.row]}>
      <View style={groupStyles.West}>
        <View>
          <SheetColumn sheet={sheet} side="West" column="whistNext" width={80} height={whistHeight} />
          {crossHeight && (
            <SheetColumn sheet={sheet} side="West" column="whistCross" width={80} height={crossHeight} />
          )}
          <SheetColumn sheet={sheet} side="West" column="whistPrev" width={80} height={whistHeight} />
        </View>
        <SheetColumn sheet={sheet} side="West" column="pool" width={80} height={330} />
        <SheetColumn sheet={sheet} side="West" column="heap" width={75} height={190} />
        <SheetName sheet={sheet} side="West" />
      </View>
      <View style={groupStyles.East}>
        <SheetName sheet={sheet} side="East" />
        <SheetColumn sheet={sheet} side="East" column="heap" width={75} height={190} />
        <SheetColumn sheet={sheet} side="East" column="pool" width={80} height={330} />
        <View>
          <SheetColumn sheet={sheet} side="East" column="whistPrev" width={80} height={whistHeight} />
          {crossHeight && (
            <SheetColumn sheet={sheet} side="East" column="whistCross" width={80} height={crossHeight} />
          )}
          <SheetColumn sheet={sheet} side="East" column="whistNext" width={80} height={whistHeight} />
        </View>
      </View>
    </View>
  );
}
